import { StyleSheet, View } from 'react-native';
import type { WebViewProps } from './WebView';

/** A frame. A browser tells neither its title nor where it leads, and keeps its own rules on cookies. */
export const WebView = ({ source, onLoad, onLoadEnd, style }: WebViewProps) => {
  const loaded = { nativeEvent: {} };
  return (
    <View style={[styles.page, style]}>
      <iframe
        title={source.uri}
        src={source.uri}
        style={{ flex: 1, border: 0 }}
        onLoad={() => {
          onLoad?.(loaded);
          onLoadEnd?.(loaded);
        }}
      />
    </View>
  );
};

const styles = StyleSheet.create({ page: { flex: 1 } });
