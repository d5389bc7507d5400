import { plannerPostsActions } from '@/store/publish/plannerPosts/actions';
import { useFocusSync } from '../space/useFocusSync';

const SYNC = { start: [plannerPostsActions.syncInit()], end: [plannerPostsActions.syncCancel()] };

/** Follows the posts of the current space while the calling screen is in front. */
export const useSyncPlannerPosts = () => useFocusSync(SYNC);
