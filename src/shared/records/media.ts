export type MediaType = 'photo' | 'gif' | 'video' | 'document';

/** A picture, film or document that lies with the service. Further fields are kept as the server sends them. */
export type MediaEntity = {
  id: string;
  mediaType: MediaType;
  url?: string | null;
  previewUrl?: string | null;
  thumbnailUrl?: string | null;
  /** The uploaded cover of a film; the store keeps its id. */
  thumbnailMedia?: MediaEntity | string | null;
  /** Position of the cover frame in a film, in milliseconds. */
  thumbnailOffset?: number;
  altText?: string;
  description?: string;
  isPhoto?: boolean;
  isVideo?: boolean;
  isGif?: boolean;
  isDocument?: boolean;
  metadata?: { durationInSec?: number };
  subtitles?: unknown[];
};
