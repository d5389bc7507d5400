import type { MediaEntity } from '@/shared/records/media';
import { type EntityMap, entityOf } from '@/store/core/entityAdapter';
import { createJoinedEntities } from '@/store/core/joinedEntities';
import type { RootSelector } from '@/store/core/selectors';
import { coverIdOf } from './mediasUtils';

type Medias = EntityMap<MediaEntity>;

/** Records with their media, and the covers of these, in place of the ids. */
export const createJoinedWithMedias = <Stored, Joined>(
  stored: RootSelector<EntityMap<Stored> | undefined>,
  medias: RootSelector<Medias>,
  mediaIdsOf: (record: Stored) => (string | null | undefined)[],
  join: (record: Stored, medias: Medias) => Joined,
): RootSelector<EntityMap<Joined>> => {
  const withCoverIds = (record: Stored, all: Medias) =>
    mediaIdsOf(record).flatMap((id) => {
      const media = entityOf(all, id);
      return [id, media && coverIdOf(media)];
    });
  return createJoinedEntities(stored, medias, withCoverIds, join);
};
