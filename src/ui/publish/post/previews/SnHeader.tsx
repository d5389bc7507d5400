/*
 * Centres the icon of a network on a row of its own. Without a network it returns null, so the
 * container around it adds no gap for it.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { SnIcon } from '@/ui/shared/channels/SnIcon';
import { deepMemo } from '@/ui/shared/deepMemo';

/** Tells on which network a preview takes place. */
export const SnHeader = deepMemo(
  ({ socialNetwork, style }: { socialNetwork?: string; style?: StyleProp<ViewStyle> }) =>
    socialNetwork ? (
      <View style={[styles.header, style]}>
        <SnIcon socialNetwork={socialNetwork} size={16} />
      </View>
    ) : null,
);

const styles = StyleSheet.create({ header: { alignItems: 'center' } });
