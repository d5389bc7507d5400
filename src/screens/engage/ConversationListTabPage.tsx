import { PlainPage } from '../PlainPage';
import { useSyncSpace } from '../space/useSyncSpace';
import { useSyncSpaceEntities } from '../space/useSyncSpaceEntities';

export const ConversationListTabPage = () => {
  useSyncSpace();
  useSyncSpaceEntities();
  return <PlainPage title="spaceHome.tabs.engage" isTab />;
};
