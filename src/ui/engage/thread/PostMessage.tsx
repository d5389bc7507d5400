import type { StyleProp, ViewStyle } from 'react-native';
import type { Attachment } from '@/shared/records/attachment';
import type { AssociatedMessage } from '@/shared/records/message';
import type { Tag } from '@/shared/records/tag';
import { isPurged } from '@/shared/utils/messages';
import { Attachments } from '@/ui/shared/attachments/Attachments';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TextWithMentions } from '@/ui/shared/notes/TextWithMentions';
import { useSingleParticpantName } from '../identity/participantHooks';
import { DeleteMessage } from './DeleteMessage';
import { MessageAdditions } from './MessageAdditions';
import { MessageBubble } from './MessageBubble';
import { MessageParticpant } from './MessageParticpant';

interface Props {
  message: AssociatedMessage;
  tags: readonly Tag[];
  onLongPress?: () => void;
  onMediaPreviewOpen?: (media: Attachment[]) => void;
  style?: StyleProp<ViewStyle>;
}

/** What a message is about, in short: the post above a comment, or the message that it quotes. */
export const PostMessage = deepMemo(({ message, tags, onLongPress, onMediaPreviewOpen, style }: Props) => {
  const { text, textTags, attachments } = message.content ?? {};
  return (
    <MessageBubble message={message} onLongPress={onLongPress} style={style}>
      <MessageParticpant participantName={useSingleParticpantName(message.senderProfile)} />
      {isPurged(message) ? (
        <DeleteMessage message={message} />
      ) : (
        <>
          {text ? <TextWithMentions text={text} textTags={textTags} onLongPress={onLongPress} /> : null}
          {!!attachments?.length && (
            <Attachments
              attachments={attachments}
              onMediaPreviewOpen={onMediaPreviewOpen}
              onLongPress={onLongPress}
            />
          )}
          <MessageAdditions message={message} tags={tags} />
        </>
      )}
    </MessageBubble>
  );
});
