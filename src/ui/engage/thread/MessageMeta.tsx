import { type ReactNode, useMemo } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { AssociatedMessage } from '@/shared/records/message';
import { getMessageDeletionSource } from '@/shared/utils/messages';
import { useSocialNetworkLabel } from '@/ui/shared/channels/SocialNetwork';
import { TimeAgo } from '@/ui/shared/datetime/TimeAgo';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useIsDecorationQuiet } from '@/ui/shared/QuietDecoration';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { ConversationType } from '../identity/ConversationType';
import { IconWithText } from '../identity/IconWithText';
import { LikeMessageAction } from '../messageActions/LikeMessageAction';
import { RetweetMessageAction } from '../messageActions/RetweetMessageAction';
import { SentimentAction } from '../SentimentAction';

interface Props extends ViewProps {
  message: AssociatedMessage;
  isPrivateReply?: boolean;
}

const hasLike = ({ supportedReactions, userActivityMap }: AssociatedMessage) =>
  Boolean((supportedReactions?.length ? userActivityMap?.reactions : userActivityMap?.LIKE)?.length);

/** Where a message comes from, how old it is, and what happened to it. */
export const MessageMeta = deepMemo(({ message, isPrivateReply = false, style, ...rest }: Props) => {
  const intl = useIntl();
  const { colors } = useTheme();
  const toNetworkName = useSocialNetworkLabel();
  const isDecorationQuiet = useIsDecorationQuiet();
  const quiet = useMemo(() => ({ color: colors.onSurfaceVariant }), [colors]);
  const { userActivityMap, enrichments, isBrandPost } = message;
  const network = message.network ?? '';

  const mark = (glyph: string, text: string) => (
    <IconWithText
      iconProps={{ name: glyph, size: 16 }}
      textProps={{ variant: 'bodySmall', children: text }}
      color={colors.onSurfaceVariant}
      style={styles.item}
    />
  );
  const items: Record<string, ReactNode> = {
    type: !isBrandPost && (
      <ConversationType icon={message.icon} label={message.messageTypeLocalized} style={styles.item} />
    ),
    private:
      isPrivateReply &&
      mark(
        'reply-privately',
        intl.formatMessage({ id: 'engage.conversationDetail.message.repliedPrivately' }),
      ),
    author: isBrandPost && message.createdBy && (
      <Text variant="bodySmall" style={[styles.item, quiet]}>
        {message.createdBy.name}
      </Text>
    ),
    age: message.createdAt && (
      <TimeAgo variant="bodySmall" date={message.createdAt} withoutSuffix style={quiet} />
    ),
    sentiment: enrichments?.sentiment && <SentimentAction compact sentiment={enrichments.sentiment} />,
    like: hasLike(message) && (
      <LikeMessageAction
        compact
        value={userActivityMap?.LIKE ?? []}
        reactionsValue={userActivityMap?.reactions}
        supportedReactions={message.supportedReactions}
        socialNetwork={network}
      />
    ),
    retweet: userActivityMap?.RETWEET?.length && (
      <RetweetMessageAction compact value={userActivityMap.RETWEET} />
    ),
    hidden:
      message.isHidden &&
      mark('hide-comment', intl.formatMessage({ id: 'engage.conversationDetail.message.hidden' })),
    deleted:
      message.isDeleted &&
      mark(
        'delete',
        intl.formatMessage(
          { id: 'engage.conversationDetail.message.deleted' },
          { deletionSource: getMessageDeletionSource(message) ?? 'none', network: toNetworkName(network) },
        ),
      ),
  };
  const separator = (
    <Text
      variant="bodySmall"
      aria-hidden={isDecorationQuiet}
      allowFontScaling={false}
      style={[styles.dot, quiet]}
    >
      •
    </Text>
  );
  return (
    <View {...rest} style={[styles.frame, style]}>
      <View style={[styles.row, isBrandPost ? styles.ofBrand : styles.ofCustomer]}>
        {Object.entries(items).map(
          ([name, item]) =>
            !!item && (
              <View key={name} style={styles.entry}>
                {!isBrandPost && separator}
                {item}
                {isBrandPost && separator}
              </View>
            ),
        )}
      </View>
    </View>
  );
});

const DOT_WIDTH = 20;

const styles = StyleSheet.create({
  // Each line begins with a dot, and ends with one on our side: it lies outside the frame, which cuts it off.
  frame: { overflow: 'hidden' },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', rowGap: 2 },
  ofCustomer: { marginLeft: -DOT_WIDTH },
  ofBrand: { marginRight: -DOT_WIDTH, justifyContent: 'flex-end' },
  entry: { flexDirection: 'row', alignItems: 'center', maxWidth: '100%' },
  item: { flexShrink: 1 },
  dot: { width: DOT_WIDTH, textAlign: 'center' },
});
