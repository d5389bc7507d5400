import { View } from 'react-native';
import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import type { MediaEntity } from '@/shared/records/media';
import { deepMemo } from '@/ui/shared/deepMemo';
import { MediaGridItem } from '@/ui/shared/media/MediaGridItem';
import { ItemActionsBottomSheet } from './ItemActionsBottomSheet';

interface Props {
  value?: MediaEntity;
  size: number;
  spaceId: string;
  socialNetwork?: SocialNetwork;
  disabled?: boolean;
  onChange: (media: MediaEntity) => void;
  onRemove: () => void;
}

/** One medium of a post, with what can be done with it. */
export const Item = deepMemo(({ value, size, disabled, ...actions }: Props) => {
  if (!value) return null;
  return (
    <View style={{ width: size }}>
      {/* A film would take the touches that drag it. */}
      <View pointerEvents="none">
        <MediaGridItem media={value} width={size} />
      </View>
      {!disabled && <ItemActionsBottomSheet {...actions} value={value} />}
    </View>
  );
});
