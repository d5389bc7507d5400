export { UserOrGroupAvatar } from '@/ui/shared/people/UserOrGroupAvatar';
export { UserOrGroupBottomSheet } from '@/ui/shared/people/UserOrGroupBottomSheet';
export { UserOrGroupItem } from '@/ui/shared/people/UserOrGroupItem';
export { UserOrGroupSelect } from '@/ui/shared/people/UserOrGroupSelect';
export { UserOrGroupSelectList } from '@/ui/shared/people/UserOrGroupSelectList';
export { VisibilitySelect } from '@/ui/shared/people/VisibilitySelect';
