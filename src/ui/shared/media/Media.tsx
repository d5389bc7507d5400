/*
 * Shows a medium as a square, whether the caller has a whole record or only a few display fields.
 * Both shapes are first brought into one partial record, from which extractMediaDisplayProps
 * decides, with the network in view, whether Video or Image draws it.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { VideoComponentProps } from '@/core/bridges/videoComponent';
import type { MediaEntity, MediaType } from '@/shared/records/media';
import { extractMediaDisplayProps } from '@/shared/utils/media/mediaDisplay';
import { deepMemo } from '../deepMemo';
import { Image } from './Image';
import { Video } from './Video';

interface DisplayFields {
  url: string;
  mediaType?: MediaType | null;
  altText?: string;
  previewUrl?: string | null;
  thumbnailUrl?: string | null;
}

type ImageProps = Parameters<typeof Image>[0];

/** A record of the service under `media`, or what is shown of one. */
export type MediaProps = ({ media: MediaEntity } | DisplayFields) & {
  /** Some networks show a video from its cover frame on. */
  socialNetwork?: string | null;
  style?: ImageProps['style'];
  containerStyle?: StyleProp<ViewStyle>;
  resizeMode?: 'cover' | 'contain';
  videoProps?: Partial<VideoComponentProps>;
  imageProps?: Partial<ImageProps>;
};

/** A photo, GIF or video as a square. */
export const Media = deepMemo((props: MediaProps) => {
  const { socialNetwork, style, containerStyle, resizeMode, videoProps, imageProps } = props;
  // The presence of the media key tells the two shapes apart. For loose fields a null mediaType
  // becomes undefined, as the record's type expects.
  const source: Partial<MediaEntity> =
    'media' in props
      ? props.media
      : {
          url: props.url,
          mediaType: props.mediaType ?? undefined,
          altText: props.altText,
          previewUrl: props.previewUrl,
          thumbnailUrl: props.thumbnailUrl,
        };
  const { isVideo, url, thumbnailUrl, altText } = extractMediaDisplayProps(source, socialNetwork);
  // Spread before videoProps and imageProps, so those can override the fit and the label. The
  // source comes after them and cannot be replaced that way. A picture prefers its preview and
  // falls back to the full address when the preview is null or empty.
  const look = { contentFit: resizeMode, accessibilityLabel: altText };
  return (
    <View style={containerStyle}>
      {isVideo ? (
        <Video
          {...look}
          {...videoProps}
          source={url ?? undefined}
          poster={thumbnailUrl}
          style={[styles.square, style, videoProps?.style]}
        />
      ) : (
        <Image
          {...look}
          {...imageProps}
          source={{ uri: source.previewUrl || url || undefined }}
          style={[styles.square, style, imageProps?.style]}
        />
      )}
    </View>
  );
});

/**
 * Stands first in the style arrays, so a width of 120 gives a height of 120 unless a later style
 * says otherwise.
 */
const styles = StyleSheet.create({ square: { aspectRatio: 1 } });
