import type { BottomTabScreenProps } from '@react-navigation/bottom-tabs';
import { createDrawerNavigator, type DrawerNavigationProp } from '@react-navigation/drawer';
import type { ParamListBase } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { onPage } from '@/core/hooks/page';
import { useIntl } from '@/i18n/useIntl';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import { useAppSelector } from '@/store/core/hooks';
import { engageFoldersSelectors } from '@/store/engage/engageFolders/slice';
import { navFoldersSelectors } from '@/store/engage/navFolders/slice';
import { ListErrorState } from '@/ui/engage/conversationList/ListErrorState';
import { ActivityIndicatorPage } from '@/ui/shared/feedback/ActivityIndicator';
import { DrawerAppbar } from '@/ui/shared/page/DrawerAppbar';
import type { SpaceDashboardParamList } from '../routes';
import { useSyncSpace } from '../space/useSyncSpace';
import { useSyncSpaceEntities } from '../space/useSyncSpaceEntities';
import { InboxConversations } from './inbox/InboxConversations';
import { InboxFoldersDrawer } from './inbox/InboxFoldersDrawer';
import { useFetchEngageFolders } from './inbox/useFetchEngageFolders';
import { useOpenEngageFolder } from './inbox/useOpenEngageFolder';
import { useSyncEngageFolderOpenCounts } from './inbox/useSyncEngageFolderOpenCounts';
import { useSyncEngageInboxConversations } from './inbox/useSyncEngageInboxConversations';

type Props = BottomTabScreenProps<SpaceDashboardParamList, 'ConversationListTab'>;
type DrawerNavigation = DrawerNavigationProp<ParamListBase>;

const Drawer = createDrawerNavigator();
const folderItemsSelector = navFoldersSelectors.folderItems('engage');

/** Opens the folder that a link names, once. */
const useLinkedFolder = ({ navigation, route }: Props, isLoaded: boolean) => {
  const folderItems = useAppSelector(folderItemsSelector);
  const openFolder = useOpenEngageFolder();
  const folderId = route?.params?.folderId;
  useEffect(() => {
    if (!isLoaded || !folderId) return;
    navigation.setParams({ folderType: undefined, folderId: undefined });
    if (folderItems.some(({ id }) => id === folderId)) openFolder(folderId);
  }, [folderId, folderItems, isLoaded, navigation, openFolder]);
};

const useFolderTracking = () => {
  const { track } = useAnalytics();
  const folder = useAppSelector(engageFoldersSelectors.currentItem);
  const viewed = useRef<object>(undefined);
  useEffect(() => {
    const { folderItem, folderType, openCount } = folder ?? {};
    const now = folderItem && { folderItem, folderType };
    // New counts make a new record of the same folder.
    if (isDeepEqual(now, viewed.current)) return;
    viewed.current = now;
    if (!folderType) return;
    track('Engage Inbox Viewed', {
      category: 'Engage',
      props: { inboxType: folderType, openCount, inboxName: folderItem?.name },
    });
  }, [folder, track]);
};

const Header = ({ navigation }: { navigation: DrawerNavigation }) => {
  const item = useAppSelector(engageFoldersSelectors.currentItem)?.folderItem;
  return <DrawerAppbar icon={item?.icon} title={item?.name ?? ''} toggleDrawer={navigation.toggleDrawer} />;
};

const renderHeader = ({ navigation }: { navigation: DrawerNavigation }) => <Header navigation={navigation} />;

/** The shared inbox: the conversations of one folder, and the folders in a drawer. */
export const ConversationListTabPage = onPage((props: Props) => {
  const { formatMessage } = useIntl();
  const folderItems = useAppSelector(folderItemsSelector);
  const { isLoaded, hasFailed, tryAgain } = useFetchEngageFolders();
  useLinkedFolder(props, isLoaded);
  useFolderTracking();
  useSyncSpace();
  useSyncSpaceEntities();
  useSyncEngageInboxConversations();
  useSyncEngageFolderOpenCounts();

  if (hasFailed) return <ListErrorState onRetry={tryAgain} />;
  if (!isLoaded) return <ActivityIndicatorPage />;
  if (folderItems.length === 0) return <InboxFoldersDrawer />;
  return (
    <Drawer.Navigator
      screenOptions={{ header: renderHeader, overlayAccessibilityLabel: formatMessage({ id: 'kit.close' }) }}
      drawerContent={({ navigation }) => <InboxFoldersDrawer close={navigation.closeDrawer} />}
    >
      {/* The open folder lies in the store; the drawer never moves between its screens. */}
      {folderItems.map(({ id }) => (
        <Drawer.Screen key={id} name={`Engage-Folder-${id}`} component={InboxConversations} />
      ))}
    </Drawer.Navigator>
  );
});
