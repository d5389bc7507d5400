/*
 * Centres a tag's icon in a frame that grows with it, and takes an icon from `pageIconRandom` when
 * the tag has none.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { Tag } from '@/shared/records/tag';
import { pageIconRandom } from '@/shared/utils/pageIcon';
import { deepMemo } from '../deepMemo';
import { PageIcon } from '../icon/PageIcon';

interface Props {
  item: Pick<Tag, 'icon'>;
  /**
   * Measures the icon, not the frame, which is 1.6 times as large: 32 for the default 20.
   */
  size?: number;
  style?: StyleProp<ViewStyle>;
}

/** A tag's icon in a square frame. */
export const TagIcon = deepMemo(({ item, size = 20, style }: Props) => (
  <View style={[styles.frame, { width: size * 1.6, height: size * 1.6 }, style]}>
    <PageIcon icon={item.icon ?? pageIconRandom()} size={size} />
  </View>
));

const styles = StyleSheet.create({ frame: { alignItems: 'center', justifyContent: 'center' } });
