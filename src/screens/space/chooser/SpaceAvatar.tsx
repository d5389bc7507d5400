import { useState } from 'react';
import { View } from 'react-native';
import type { Space } from '@/shared/records/space';
import { Avatar, type AvatarProps } from '@/ui/shared/Avatar';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Image } from '@/ui/shared/media/Image';

interface Props extends Omit<AvatarProps, 'text' | 'imgSrc'> {
  space: Space;
}

/** The photo of a space; without a usable one, its initials. */
export const SpaceAvatar = deepMemo(({ space, size = 64, style, ...rest }: Props) => {
  const { name, photoUrl } = space;
  const [failedUrl, setFailedUrl] = useState<string | null>();
  const borderRadius = 0.16 * size;
  if (!photoUrl || photoUrl === failedUrl) {
    return <Avatar {...rest} text={name} size={size} imgSrc={photoUrl} style={[style, { borderRadius }]} />;
  }
  return (
    <View aria-hidden style={style}>
      <Image
        source={{ uri: photoUrl }}
        style={{ width: size, height: size, borderRadius }}
        onError={() => setFailedUrl(photoUrl)}
      />
    </View>
  );
});
