import { memo, useMemo, useState } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { openExternalUrl } from '@/platform/links';
import type { TextTag } from '@/shared/records/textTag';
import { Text, type TextProps } from '../Text';
import { useTheme } from '../theme/useTheme';
import { splitTaggedText } from './textRanges';

interface Props extends ViewProps {
  text: string;
  textTags?: readonly TextTag[] | null;
  /** Shows all of a long text. */
  disableSeeMore?: boolean;
  textProps?: Partial<TextProps>;
  /** The long press of what surrounds the text: a link inside would swallow it. */
  onLongPress?: () => void;
}

const LONG_TEXT = 280;
const FOLDED_LINES = 7;

/** A plain text with its tagged ranges in place, folded when it is long. */
export const TextWithMentions = memo(
  ({ text, textTags, disableSeeMore = false, textProps, onLongPress, ...rest }: Props) => {
    const { colors } = useTheme();
    const intl = useIntl();
    const [isLong, setIsLong] = useState(text.length > LONG_TEXT);
    const isFolded = isLong && !disableSeeMore;
    const pieces = useMemo(() => splitTaggedText(text, textTags), [text, textTags]);
    return (
      <View {...rest}>
        <Text
          variant="bodyMedium"
          numberOfLines={isFolded ? FOLDED_LINES : undefined}
          {...textProps}
          style={[{ color: colors.onSurfaceVariant }, textProps?.style]}
        >
          {pieces.map((piece, index) =>
            piece.link ? (
              <Text
                // biome-ignore lint/suspicious/noArrayIndexKey: the pieces of a text have no other name
                key={index}
                variant="bodyMedium"
                accessibilityRole="link"
                suppressHighlighting
                onPress={() => openExternalUrl(piece.link)}
                onLongPress={onLongPress}
                style={{ color: colors.primary }}
              >
                {piece.text}
              </Text>
            ) : (
              piece.text
            ),
          )}
        </Text>
        {isFolded && (
          <Text
            variant="bodyMedium"
            accessibilityRole="button"
            onPress={() => setIsLong(false)}
            style={[styles.more, { color: colors.primary }]}
          >
            {intl.formatMessage({ id: 'seeMore' }, { type: true })}
          </Text>
        )}
      </View>
    );
  },
);

const styles = StyleSheet.create({ more: { alignSelf: 'flex-end', paddingVertical: 12, paddingLeft: 24 } });
