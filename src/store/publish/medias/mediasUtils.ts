import type { MediaEntity } from '@/shared/records/media';
import { type EntityMap, entityOf } from '@/store/core/entityAdapter';

/** A cover is a medium of its own: the record as the service sends it, its id in the store. */
export const coverIdOf = ({ thumbnailMedia }: MediaEntity) =>
  typeof thumbnailMedia === 'string' ? thumbnailMedia : thumbnailMedia?.id;

export const withCover = (media: MediaEntity, cover: MediaEntity | string | undefined): MediaEntity => ({
  ...media,
  thumbnailMedia: cover,
});

/** The medium with the id of its cover, followed by the cover itself. */
export const normalizeMedia = (media: MediaEntity): MediaEntity[] => {
  const { thumbnailMedia: cover } = media;
  return [withCover(media, coverIdOf(media)), ...(cover && typeof cover !== 'string' ? [cover] : [])];
};

export const normalizeMedias = (medias: readonly MediaEntity[]) => medias.flatMap(normalizeMedia);

/** A stored medium with its cover in place of the cover's id. */
export const denormalizeMedia = (media: MediaEntity | null | undefined, entities: EntityMap<MediaEntity>) =>
  media ? withCover(media, entityOf(entities, coverIdOf(media))) : undefined;

/** How often the service has refused to show this medium since the last reset. */
export const invalidationsOf = (counts: Record<string, number> | undefined, id: string) =>
  entityOf(counts ?? {}, id) ?? 0;
