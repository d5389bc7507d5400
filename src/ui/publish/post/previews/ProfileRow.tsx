import { View } from 'react-native';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PageIcon } from '@/ui/shared/icon/PageIcon';
import { Text } from '@/ui/shared/Text';
import type { PreviewPost } from './previewPost';
import { previewStyles } from './previewStyles';

/** Who posts: the channel's picture and name. */
export const ProfileRow = deepMemo(({ channel, size }: Pick<PreviewPost, 'channel'> & { size: number }) => (
  <View style={previewStyles.profile}>
    <PageIcon icon={channel?.icon} size={size} />
    <Text variant="titleSmall" numberOfLines={1} style={previewStyles.name}>
      {channel?.name}
    </Text>
  </View>
));
