export type MediaType = 'photo' | 'gif' | 'video' | 'document';

/**
 * A picture, film or document that lies with the service. `Thumbnail` is the uploaded cover of a film: the
 * server sends the record, the store keeps its id. Further fields are kept as the server sends them.
 */
type MediaOf<Thumbnail> = {
  id: string;
  mediaType: MediaType;
  url?: string;
  previewUrl?: string;
  thumbnailUrl?: string;
  thumbnailMedia?: Thumbnail | null;
  /** Position of the cover frame in a film, in milliseconds. */
  thumbnailOffset?: number;
  altText?: string;
  description?: string;
  isVideo?: boolean;
  isGif?: boolean;
  isDocument?: boolean;
  metadata?: { durationInSec?: number };
  subtitles?: unknown[];
};

export interface MediaEntity extends MediaOf<MediaEntity> {}
export type StoredMedia = MediaOf<string>;
