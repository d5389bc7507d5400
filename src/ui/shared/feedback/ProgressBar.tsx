import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ProgressBar as PaperProgressBar } from 'react-native-paper';
import { useIntl } from '@/i18n/useIntl';

/** A thin bar for work whose length nobody knows; with `progress` (0 to 1) it shows how far the work is. */
export const ProgressBar = ({ progress, style }: { progress?: number; style?: StyleProp<ViewStyle> }) => {
  const intl = useIntl();
  return (
    <View style={[styles.bar, style]}>
      <PaperProgressBar
        accessibilityLabel={intl.formatMessage({ id: 'loading' })}
        indeterminate={progress === undefined}
        progress={progress}
      />
    </View>
  );
};

const styles = StyleSheet.create({ bar: { height: 4 } });
