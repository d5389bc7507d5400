/** An attachment of a message, post or story, as the server sends it. */
export type Attachment = {
  type?: string;
  mediaType?: string;
  url?: string;
  title?: string;
  description?: string;
  location?: { address?: string };
  media?: {
    mediaId?: string;
    source?: string;
    imageSrc?: string;
    previewUrl?: string;
    contentType?: string;
    /** Position of the chosen cover frame in the video, in milliseconds. */
    thumbnailOffset?: number;
  };
  subAttachments?: Attachment[];
};
