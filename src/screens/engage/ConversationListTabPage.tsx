import { useIntl } from '@/i18n/useIntl';
import { useAppSelector } from '@/store/core/hooks';
import { userSelectors } from '@/store/workspace/user/slice';
import { PlainPage } from '../PlainPage';
import { useSyncSpace } from '../space/useSyncSpace';
import { useSyncSpaceEntities } from '../space/useSyncSpaceEntities';

/** The first page that a member sees: it greets them until the inbox stands here. */
export const ConversationListTabPage = () => {
  const { formatMessage } = useIntl();
  const name = useAppSelector(userSelectors.name);
  useSyncSpace();
  useSyncSpaceEntities();
  return (
    <PlainPage
      title="spaceHome.tabs.engage"
      text={name && formatMessage({ id: 'home.greeting' }, { name })}
      isTab
    />
  );
};
