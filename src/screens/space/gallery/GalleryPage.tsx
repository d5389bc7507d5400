import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { memo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { GestureViewer } from 'react-native-gesture-image-viewer';
import { useIntl } from '@/i18n/useIntl';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { IconButton } from '@/ui/shared/buttons/IconButton';
import type { SpaceStackParamList } from '../../routes';
import { GalleryMediaItem } from './GalleryMediaItem';

type Props = NativeStackScreenProps<SpaceStackParamList, 'Gallery'>;

/** Shows media one by one over the whole screen. A swipe sideways turns the page, a swipe down closes. */
export const GalleryPage = memo(({ navigation, route }: Props) => {
  const { top, right } = useSafeAreaInsets();
  const { width, height } = useWindowDimensions();
  const { formatMessage } = useIntl();
  const media = route.params?.media ?? [];
  return (
    <View style={styles.page}>
      <GestureViewer
        data={media}
        width={width}
        height={height}
        onDismiss={navigation.goBack}
        renderItem={(item, _index, { isActive }) => <GalleryMediaItem item={item} isInView={isActive} />}
      />
      <IconButton
        icon="close"
        iconColor="#ffffff"
        containerColor="rgba(0, 0, 0, 0.5)"
        accessibilityLabel={formatMessage({ id: 'kit.close' })}
        onPress={navigation.goBack}
        style={[styles.close, { top: top + 8, right: right + 8 }]}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#000000' },
  close: { position: 'absolute' },
});
