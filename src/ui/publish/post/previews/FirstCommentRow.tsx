/*
 * Draws a divider and, below it, the channel's first comment beside its icon, for the network
 * previews to share. The props adapt the look to each network. A post without such a comment gets
 * nothing, not even the divider.
 */
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { getFirstComment } from '@/shared/utils/posts/postContent';
import { Divider } from '@/ui/shared/Divider';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PageIcon } from '@/ui/shared/icon/PageIcon';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';
import type { PreviewPost } from './previewPost';
import { previewStyles } from './previewStyles';

interface Props {
  value: PreviewPost;
  iconSize?: number;
  /** Without it, name and comment stand plain. */
  hasBubble?: boolean;
  bubbleStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /**
   * Limits the comment alone; the channel's name keeps to one line. Left out, the comment runs to
   * its full length.
   */
  numberOfLines?: number;
}

/** The comment that the channel itself writes below its post. */
export const FirstCommentRow = deepMemo(
  ({ value, iconSize = 28, hasBubble = false, bubbleStyle, textStyle, numberOfLines }: Props) => {
    // Has to come before the early return, so that the hook runs whether or not there is a
    // comment.
    const { colors } = useTheme();
    const comment = value.content && getFirstComment(value.content);
    if (!comment) return null;
    // `bubbleStyle` comes last in order to override the shared bubble and its background. It has
    // no effect without `hasBubble`.
    const look = hasBubble
      ? [previewStyles.bubble, { backgroundColor: colors.surfaceVariant }, bubbleStyle]
      : previewStyles.plainComment;
    return (
      <>
        <Divider />
        <View style={previewStyles.comment}>
          <PageIcon icon={value.channel?.icon} size={iconSize} />
          <View style={look}>
            <Text variant="bodySmall" numberOfLines={1} style={textStyle}>
              {value.channel?.name}
            </Text>
            <Text numberOfLines={numberOfLines} style={textStyle}>
              {comment}
            </Text>
          </View>
        </View>
      </>
    );
  },
);
