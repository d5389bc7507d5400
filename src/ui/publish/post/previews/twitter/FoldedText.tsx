/*
 * Shows a text shortened with an ellipsis and a button that switches between the short and the
 * full form. A text that needs no folding goes to ContentText unchanged, without a button.
 */
import { useMemo, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { getTwitterFoldedText } from '@/shared/utils/textLimits';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';
import { Touchable } from '@/ui/shared/Touchable';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { ContentText } from '../ContentText';
import { contentText, type PreviewPost } from '../previewPost';

/** As much of a text as X shows at once, with a switch to the rest. */
export const FoldedText = deepMemo(({ value }: { value: PreviewPost }) => {
  const intl = useIntl();
  const { colors } = useTheme();
  const text = contentText(value.content);
  const folded = useMemo(() => getTwitterFoldedText(text), [text]);
  // This outlives a change of text while the component stays mounted. The reset below runs during
  // rendering, and its check of isExpanded lets it happen just once instead of looping.
  const [isExpanded, setIsExpanded] = useState(false);
  // The next long text starts folded.
  if (folded === null && isExpanded) setIsExpanded(false);
  // Has to stay below the hooks, since each render must call the same number of them.
  if (folded === null) return <ContentText value={value} />;
  return (
    <>
      <ContentText value={value} text={isExpanded ? text : `${folded}…`} />
      <Touchable
        accessibilityRole="button"
        accessibilityState={{ expanded: isExpanded }}
        hitSlop={8}
        onPress={() => setIsExpanded(!isExpanded)}
        style={styles.toggle}
      >
        <Text style={{ color: colors.primary }}>
          {intl.formatMessage({ id: 'seeMore' }, { type: !isExpanded })}
        </Text>
      </Touchable>
    </>
  );
});

const styles = StyleSheet.create({ toggle: { alignSelf: 'flex-end', paddingVertical: 6 } });
