import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { Conversation } from '@/shared/records/conversation';
import { BorderedView } from '@/ui/shared/BorderedView';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';
import { ContactDetailItem } from './ContactDetailItem';

interface Props {
  conversations?: readonly Conversation[] | null;
  onViewRecentConversations: () => void;
}

export const ContactConversations = deepMemo(({ conversations, onViewRecentConversations }: Props) => {
  const { formatMessage } = useIntl();
  return (
    <BorderedView style={styles.frame}>
      {conversations?.length ? (
        <ContactDetailItem
          type="recentConversation"
          label={String(conversations.length)}
          onPress={onViewRecentConversations}
        />
      ) : (
        <Text style={styles.none}>{formatMessage({ id: 'engage.contactDetail.noRecentConversations' })}</Text>
      )}
    </BorderedView>
  );
});

const styles = StyleSheet.create({
  frame: { marginHorizontal: 16, overflow: 'hidden' },
  none: { padding: 16 },
});
