import { StyleSheet, View, type ViewProps } from 'react-native';
import { metadataValues } from '@/shared/utils/messages';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { ContentMetadataSection } from './ContentMetadataSection';

interface Props extends ViewProps {
  metadata: { deviceMetadata?: unknown; [key: string]: unknown };
}

/** What the network tells of the customer's app and device. */
export const ContentMetadata = deepMemo(({ metadata, style, ...rest }: Props) => {
  const { colors } = useTheme();
  const { deviceMetadata, ...appMetadata } = metadata;
  const app = metadataValues(appMetadata);
  const device = metadataValues(deviceMetadata as object | null | undefined);
  return (
    <View {...rest} style={[styles.box, { borderColor: colors.surfaceVariant }, style]}>
      {app.length > 0 && <ContentMetadataSection section="meta" items={app} />}
      {device.length > 0 && <ContentMetadataSection section="deviceMeta" items={device} />}
    </View>
  );
});

const styles = StyleSheet.create({ box: { gap: 8, padding: 8, borderWidth: 1, borderRadius: 8 } });
