import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useCallback } from 'react';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { onPage } from '@/core/hooks/page';
import { useIntl } from '@/i18n/useIntl';
import { useAppSelector } from '@/store/core/hooks';
import { inboxConversationsSelectors } from '@/store/engage/inboxConversations/slice';
import { ConversationList } from '@/ui/engage/conversationList/ConversationList';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PageAppbar } from '@/ui/shared/page/PageAppbar';
import { ScreenWrapper } from '@/ui/shared/page/ScreenWrapper';
import { leaveScreen } from '../leaveScreen';
import type { SpaceStackParamList } from '../routes';
import { useOtherConversations } from './contact/useOtherConversations';

type Props = NativeStackScreenProps<SpaceStackParamList, 'ContactConversationsList'>;

const Conversations = deepMemo(
  ({ contactId, navigation }: { contactId: string } & Pick<Props, 'navigation'>) => {
    const { formatMessage } = useIntl();
    const { track } = useAnalytics();
    const conversations = useOtherConversations(contactId);
    const current = useAppSelector(inboxConversationsSelectors.currentItem);

    const leave = useCallback(() => leaveScreen(navigation), [navigation]);
    const open = useCallback(
      (conversationId: string) => {
        // Customers are looked up from a conversation; a link leads here without one, to read only.
        if (!current) return;
        const { conversationType } = current;
        navigation.navigate('ConversationDetail', { conversationId });
        track('CRM Contact Conversation Viewed', { category: 'CRM Contact', props: { conversationType } });
      },
      [current, navigation, track],
    );
    return (
      <>
        <PageAppbar title={formatMessage({ id: 'engage.recentConversations' })} onBackPress={leave} />
        <ScreenWrapper withScrollView={false}>
          <ConversationList
            conversations={conversations}
            state="OPEN"
            isSwipeable={false}
            onItemPress={open}
          />
        </ScreenWrapper>
      </>
    );
  },
);

/** Where else a customer wrote. */
export const ContactConversationsListPage = onPage(
  deepMemo(({ navigation, route }: Props) => {
    const contactId = route.params?.contactId;
    return contactId ? <Conversations contactId={contactId} navigation={navigation} /> : null;
  }),
);
