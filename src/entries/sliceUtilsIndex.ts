export { profilesUtils } from '@/store/workspace/profiles/profilesUtils';
export { storiesUtils } from '@/store/workspace/stories/storiesUtils';
export { initialUserState } from '@/store/workspace/user/reducer';
