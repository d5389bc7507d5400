import { StyleSheet, View } from 'react-native';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import WebIconGlyphMap from '@/ui/shared/icon/WebIconGlyphMap';
import { Text } from '@/ui/shared/Text';
import { Sample, Samples } from '../Samples';

export const IconSamples = () => (
  <Samples>
    <Sample row title="Every glyph at 16 and 24 points">
      {WebIconGlyphMap.icons.map(({ properties: { name } }) => (
        <View key={name} style={styles.glyph}>
          <View style={styles.sizes}>
            <TlWebIcon name={name} size={16} />
            <TlWebIcon name={name} />
          </View>
          <Text variant="labelSmall" numberOfLines={2} style={styles.name}>
            {name}
          </Text>
        </View>
      ))}
    </Sample>
  </Samples>
);

const styles = StyleSheet.create({
  glyph: { width: 80, alignItems: 'center', gap: 4 },
  sizes: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { textAlign: 'center' },
});
