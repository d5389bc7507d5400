import { useIntl } from '@/i18n/useIntl';
import type { ConversationState } from '@/shared/records/conversation';
import { deepMemo } from '@/ui/shared/deepMemo';
import { EmptyState } from '@/ui/shared/feedback/EmptyState';

interface Props {
  onOpenConvPress?: () => void;
}

const OPEN_PICTURE: number = require('../../../../assets/pictures/no-open-conversations.png');
const CLOSED_PICTURE: number = require('../../../../assets/pictures/no-closed-conversations.png');
const SNOOZED_PICTURE: number = require('../../../../assets/pictures/no-snoozed-conversations.png');

export const EmptyStateOpen = deepMemo(() => {
  const { formatMessage } = useIntl();
  return (
    <EmptyState
      imageSource={OPEN_PICTURE}
      title={formatMessage({ id: 'conversation.list.emptyState.open' })}
      hcArticleTitle={formatMessage({ id: 'conversation.list.emptyState.helpOpen.title' })}
      hcArticleLink={formatMessage({ id: 'conversation.list.emptyState.helpOpen.hcArticle' })}
    />
  );
});

export const EmptyStateClose = deepMemo(({ onOpenConvPress }: Props) => {
  const { formatMessage } = useIntl();
  return (
    <EmptyState
      imageSource={CLOSED_PICTURE}
      title={formatMessage({ id: 'conversation.list.emptyState.close' })}
      actionTitle={formatMessage({ id: 'conversation.list.emptyState.showOpenConversation' })}
      onAction={onOpenConvPress}
      hcArticleTitle={formatMessage({ id: 'conversation.list.emptyState.helpClose.title' })}
      hcArticleLink={formatMessage({ id: 'conversation.list.emptyState.helpClose.hcArticle' })}
    />
  );
});

export const EmptyStateSnoozed = deepMemo(({ onOpenConvPress }: Props) => {
  const { formatMessage } = useIntl();
  return (
    <EmptyState
      imageSource={SNOOZED_PICTURE}
      title={formatMessage({ id: 'conversation.list.emptyState.snoozed' })}
      actionTitle={formatMessage({ id: 'conversation.list.emptyState.showOpenConversation' })}
      onAction={onOpenConvPress}
      hcArticleTitle={formatMessage({ id: 'conversation.list.emptyState.helpSnoozed.title' })}
      hcArticleLink={formatMessage({ id: 'conversation.list.emptyState.helpSnoozed.hcArticle' })}
    />
  );
});

/** What stands in a list without conversations, for the state that it shows. */
export const ListEmptyState = deepMemo(({ state, onOpenConvPress }: Props & { state: ConversationState }) => {
  if (state === 'OPEN') return <EmptyStateOpen />;
  if (state === 'CLOSE') return <EmptyStateClose onOpenConvPress={onOpenConvPress} />;
  return <EmptyStateSnoozed onOpenConvPress={onOpenConvPress} />;
});
