import { type ReactNode, useMemo } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { openExternalUrl } from '@/platform/links';
import { useSafeAreaInsets } from '@/platform/safeArea';
import type { Channel, Sentiment } from '@/shared/constants/EntityConstants';
import type { Macro } from '@/shared/records/macro';
import type { AssociatedMessage, DeleteContext, MessageActionData } from '@/shared/records/message';
import type { SocialProfile } from '@/shared/records/profile';
import type { Tag } from '@/shared/records/tag';
import { canDeleteMessage, canShowDelete, isPurged } from '@/shared/utils/messages';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { MacrosBottomSheet } from '@/ui/shared/macros/MacrosBottomSheet';
import { SelectListItem } from '@/ui/shared/selectList/SelectListItem';
import { TagBottomSheet } from '@/ui/shared/tags/TagBottomSheet';
import { SentimentAction } from '../SentimentAction';
import { useMessageTaggings } from '../useMessageTaggings';
import { DeleteMessageBottomSheet } from './DeleteMessageBottomSheet';
import { LikeMessageAction, type MessageLike } from './LikeMessageAction';
import { PrivateReplyAction } from './PrivateReplyAction';
import { RetweetMessageAction } from './RetweetMessageAction';

interface Props {
  message: AssociatedMessage;
  profiles: readonly SocialProfile[];
  tags: readonly Tag[];
  macros: readonly Macro[];
  isHipaaCompliant: boolean;
  onCopyText: (text: string) => void;
  onMessageAction: (data: MessageActionData) => void;
  onTranslate: () => void;
  onTagsUpdate: (tagIds: string[]) => void;
  onSelectedMacro: (macro: Macro) => void;
  onSentimentChange: (sentiment: Sentiment) => void;
  onMessageDelete: (context: DeleteContext) => void;
}

interface RowProps {
  title: string;
  glyph: string;
  /** The row leads to a sheet of its own. */
  opensMore?: boolean;
  onPress: () => void;
}

const Row = ({ title, glyph, opensMore, onPress }: RowProps) => (
  <SelectListItem
    title={title}
    left={(slot) => <TlWebIcon {...slot} name={glyph} />}
    right={opensMore ? (slot) => <TlWebIcon {...slot} name="navigate-next" /> : undefined}
    onPress={onPress}
  />
);

const toLikeAction = ({ isLiked, socialProfile, reaction }: MessageLike): MessageActionData =>
  reaction
    ? { action: isLiked ? 'REACT' : 'UNREACT', channelId: socialProfile, reactionType: reaction }
    : { action: isLiked ? 'LIKE' : 'UNLIKE', channelId: socialProfile };

const AllowedActions = ({
  message,
  profiles,
  tags,
  macros,
  onCopyText,
  onMessageAction,
  onTranslate,
  onTagsUpdate,
  onSelectedMacro,
  onSentimentChange,
}: Props) => {
  const intl = useIntl();
  const taggings = useMessageTaggings(message);
  const taggedIds = useMemo(() => taggings.map(({ tagId }) => tagId), [taggings]);
  const { content, userActivityMap, permalink, isHidden, isCommentEnabled } = message;
  const copiedText = content?.formattedText;
  const actingMacros = macros.filter(({ actions }) => actions?.length);
  const tagsTitle = intl.formatMessage({ id: 'tags' });
  return (
    <>
      {copiedText && (
        <Row
          title={intl.formatMessage({ id: 'engage.conversationDetail.messageActions.copyText' })}
          glyph="file-copy"
          onPress={() => onCopyText(copiedText)}
        />
      )}
      {message.canLike && (
        <LikeMessageAction
          profiles={profiles}
          canSwitchProfile={message.canSwitchProfile}
          value={userActivityMap?.LIKE ?? []}
          supportedReactions={message.supportedReactions}
          reactionsValue={userActivityMap?.reactions}
          socialNetwork={message.network}
          onLike={(like) => onMessageAction(toLikeAction(like))}
        />
      )}
      {message.canHide && (
        <Row
          title={intl.formatMessage({
            id: isHidden
              ? 'engage.conversationDetail.messageActions.show'
              : 'engage.conversationDetail.messageActions.hide',
          })}
          glyph={isHidden ? 'show-comment' : 'hide-comment'}
          onPress={() => onMessageAction({ action: isHidden ? 'UNHIDE' : 'HIDE' })}
        />
      )}
      {message.canDisableComments && (
        <Row
          title={intl.formatMessage({
            id: isCommentEnabled
              ? 'engage.conversationDetail.messageActions.disableComments'
              : 'engage.conversationDetail.messageActions.enableComments',
          })}
          glyph="disable-comment"
          onPress={() =>
            onMessageAction({ action: isCommentEnabled ? 'DISABLE_COMMENTS' : 'ENABLE_COMMENTS' })
          }
        />
      )}
      {content?.text ? (
        <Row
          title={intl.formatMessage({ id: 'engage.conversationDetail.messageActions.translate' })}
          glyph="translate"
          onPress={onTranslate}
        />
      ) : null}
      {message.canRetweet && (
        <RetweetMessageAction
          profiles={profiles}
          value={userActivityMap?.RETWEET ?? []}
          onRetweet={({ isRetweeted, socialProfile }) =>
            onMessageAction({ action: isRetweeted ? 'RETWEET' : 'UNRETWEET', channelId: socialProfile })
          }
        />
      )}
      {message.canReplyPrivately && (
        <PrivateReplyAction
          messageId={message.id}
          participant={message.senderProfile}
          socialNetwork={message.network as Channel}
          macros={macros}
          onReply={({ text }) => onMessageAction({ action: 'PRIVATE_REPLY', privateReply: text })}
        />
      )}
      <TagBottomSheet data={tags} value={taggedIds} delayedOnChange onChange={onTagsUpdate}>
        {(open) => <Row title={tagsTitle} glyph="tag" opensMore onPress={open} />}
      </TagBottomSheet>
      {actingMacros.length > 0 && (
        <MacrosBottomSheet
          isMacroActions
          macros={actingMacros}
          base={({ onPress }) => (
            <Row
              title={intl.formatMessage({ id: 'engage.conversationDetail.macros.macroActions' })}
              glyph="saved-reply"
              opensMore
              onPress={onPress}
            />
          )}
          onSelectedMacro={onSelectedMacro}
        />
      )}
      {!message.isBrandPost && (
        <SentimentAction sentiment={message.enrichments?.sentiment} onSentimentChange={onSentimentChange} />
      )}
      {permalink ? (
        <Row
          title={intl.formatMessage({ id: 'engage.conversationDetail.messageActions.viewExternal' })}
          glyph="view-external"
          onPress={() => void openExternalUrl(permalink)}
        />
      ) : null}
    </>
  );
};

/** All that a member can do with a message, as far as the message allows it. */
export const MessageActions = deepMemo((props: Props): ReactNode => {
  const { message, isHipaaCompliant, onMessageDelete } = props;
  const { bottom } = useSafeAreaInsets();
  return (
    <ScrollView style={styles.list} contentContainerStyle={[styles.rows, { paddingBottom: bottom + 8 }]}>
      {!isPurged(message) && <AllowedActions {...props} />}
      {canShowDelete(message, isHipaaCompliant) && (
        <DeleteMessageBottomSheet
          messageId={message.id}
          canDelete={canDeleteMessage(message)}
          isHipaaCompliant={isHipaaCompliant}
          onMessageDelete={onMessageDelete}
        />
      )}
    </ScrollView>
  );
});

const styles = StyleSheet.create({
  list: { flexGrow: 0, flexShrink: 1 },
  rows: { paddingHorizontal: 8 },
});
