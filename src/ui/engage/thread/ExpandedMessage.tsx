import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useLatestReturn } from '@/core/hooks/useLatestReturn';
import { useIntl } from '@/i18n/useIntl';
import type { Attachment } from '@/shared/records/attachment';
import type { AssociatedMessage } from '@/shared/records/message';
import type { Tag } from '@/shared/records/tag';
import { isPurged, isStoryExpired, isStoryMention, storyExpireDate } from '@/shared/utils/messages';
import { useSelectorFor } from '@/store/core/hooks';
import { associatedMessagesSelectors } from '@/store/engage/associatedMessages/slice';
import { Attachments } from '@/ui/shared/attachments/Attachments';
import { Divider } from '@/ui/shared/Divider';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TextWithMentions } from '@/ui/shared/notes/TextWithMentions';
import { Text } from '@/ui/shared/Text';
import { useSingleParticpantName } from '../identity/participantHooks';
import { ContentMetadata } from './ContentMetadata';
import { DeleteMessage } from './DeleteMessage';
import { MessageAdditions } from './MessageAdditions';
import { MessageBubble } from './MessageBubble';
import { MessageParticpant } from './MessageParticpant';
import { PostMessage } from './PostMessage';
import { StarRating } from './StarRating';

interface ContentProps {
  message: AssociatedMessage;
  tags: readonly Tag[];
  onLongPress?: () => void;
  onMediaPreviewOpen?: (media: Attachment[]) => void;
}

const StoryExpiry = ({ message }: Pick<ContentProps, 'message'>) => {
  const { formatMessage, locale } = useIntl();
  useLatestReturn();
  return (
    <Text variant="bodySmall">
      {formatMessage(
        { id: 'engage.message.storyExpiry' },
        { isExpired: isStoryExpired(message), date: storyExpireDate(message, locale) },
      )}
    </Text>
  );
};

const Content = ({ message, tags, onLongPress, onMediaPreviewOpen }: ContentProps) => {
  const intl = useIntl();
  const { starRating, quotedMessage } = message;
  const content = message.content ?? {};
  const quotedId = quotedMessage?.id;
  const storedQuote = useSelectorFor(() => associatedMessagesSelectors.itemById(quotedId), [quotedId]);
  const quote = storedQuote ?? quotedMessage;
  const senderName = useSingleParticpantName(message.senderProfile);
  return (
    <>
      {!message.isBrandPost && <MessageParticpant message={message} participantName={senderName} />}
      {content.title ? <Text variant="titleSmall">{content.title}</Text> : null}
      {starRating ? <StarRating rating={starRating} /> : null}
      {content.text ? (
        <TextWithMentions text={content.text} textTags={content.textTags} onLongPress={onLongPress} />
      ) : null}
      {content.isUnsupported && (
        <Text style={styles.unsupported}>
          {intl.formatMessage({ id: 'engage.message.unsupportedAttachment' })}
        </Text>
      )}
      {content.metadata && <ContentMetadata metadata={content.metadata} />}
      {quote && (
        <>
          <Divider />
          <PostMessage message={quote} tags={tags} onMediaPreviewOpen={onMediaPreviewOpen} />
        </>
      )}
      {!!content.attachments?.length && (
        <Attachments
          attachments={content.attachments}
          onMediaPreviewOpen={onMediaPreviewOpen}
          onLongPress={onLongPress}
        />
      )}
      {isStoryMention(message) && <StoryExpiry message={message} />}
      <MessageAdditions message={message} tags={tags} />
    </>
  );
};

interface Props extends ContentProps {
  isPrivateReply?: boolean;
  /** It answers an answer. */
  isSecondLevel?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** One message with all that it holds. */
export const ExpandedMessage = deepMemo(
  ({ message, isPrivateReply = false, isSecondLevel = false, style, ...content }: Props) => (
    <MessageBubble
      message={message}
      isPrivateReply={isPrivateReply}
      isIndented={isSecondLevel}
      hasMedia={Boolean(message.content?.attachments?.length)}
      onLongPress={content.onLongPress}
      style={style}
    >
      {isPurged(message) ? <DeleteMessage message={message} /> : <Content {...content} message={message} />}
    </MessageBubble>
  ),
);

const styles = StyleSheet.create({ unsupported: { fontStyle: 'italic' } });
