import { memo, useMemo } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import type { Attachment } from '@/shared/records/attachment';
import {
  getFileAttachment,
  getLinkAttachment,
  getLocationAttachment,
  getMediaAttachments,
} from '@/shared/utils/attachments';
import { FileAttachment } from './FileAttachment';
import { LinkAttachment } from './LinkAttachment';
import { LocationAttachment } from './LocationAttachment';
import { MediaAttachments } from './MediaAttachments';
import { StoryAttachment } from './StoryAttachment';

interface Props extends ViewProps {
  attachments: Attachment[];
  /** Shows the media as a story viewer in the place of a preview tile. */
  isStory?: boolean;
  hideStoryMarkers?: boolean;
  callToAction?: { type?: string };
  /** Receives all media when the tile is tapped. */
  onMediaPreviewOpen?: (media: Attachment[]) => void;
  /** The long press of what surrounds the attachments: they would swallow it. */
  onLongPress?: () => void;
}

/** What is attached to a message, comment, post or story. */
export const Attachments = memo(
  ({
    attachments,
    isStory = false,
    hideStoryMarkers,
    callToAction,
    onMediaPreviewOpen,
    onLongPress,
    style,
    ...rest
  }: Props) => {
    const { media, link, location, file } = useMemo(
      () => ({
        media: getMediaAttachments(attachments),
        link: getLinkAttachment(attachments),
        location: getLocationAttachment(attachments),
        file: getFileAttachment(attachments),
      }),
      [attachments],
    );
    return (
      <View {...rest} style={[styles.column, style]}>
        {media.length > 0 &&
          (isStory ? (
            <StoryAttachment attachments={media} hideStoryMarkers={hideStoryMarkers} />
          ) : (
            <MediaAttachments
              attachments={media}
              onPress={onMediaPreviewOpen && (() => onMediaPreviewOpen(media))}
              onLongPress={onLongPress}
            />
          ))}
        {location && <LocationAttachment attachment={location} />}
        {link && <LinkAttachment attachment={link} callToAction={callToAction} onLongPress={onLongPress} />}
        {file && <FileAttachment attachment={file} />}
      </View>
    );
  },
);

const styles = StyleSheet.create({ column: { gap: 8 } });
