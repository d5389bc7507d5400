import { entityStoriesActions } from '@/store/workspace/entityStories/actions';
import { entityTaggingsActions } from '@/store/workspace/entityTaggings/actions';
import { entityWatchersActions } from '@/store/workspace/entityWatchers/actions';
import { useFocusSync } from './useFocusSync';

const SYNCED = [entityTaggingsActions, entityWatchersActions, entityStoriesActions];
const SYNC = {
  start: SYNCED.map(({ syncInit }) => syncInit()),
  end: SYNCED.map(({ syncCancel }) => syncCancel()),
};

/** Follows the tags, watchers and stories of records while the calling screen is in front. */
export const useSyncSpaceEntities = () => useFocusSync(SYNC);
