import type { MediaEntity } from '@/shared/records/media';
import { type EntityMap, entityOf } from '@/store/core/entityAdapter';
import { createMemoSelector } from '@/store/core/memoSelector';
import type { RootSelector } from '@/store/core/selectors';
import { coverIdOf } from './mediasUtils';

type Medias = EntityMap<MediaEntity>;

/**
 * Records with their media in place of the ids. Each stays the same object until it or one of its media
 * changes, so that one changed post redraws one row.
 */
export const createJoinedWithMedias = <Stored, Joined>(
  stored: RootSelector<EntityMap<Stored>>,
  medias: RootSelector<Medias>,
  mediaIdsOf: (record: Stored) => (string | null | undefined)[],
  join: (record: Stored, medias: Medias) => Joined,
): RootSelector<EntityMap<Joined>> => {
  let last = { records: {} as EntityMap<Stored>, medias: {} as Medias, joined: {} as EntityMap<Joined> };

  const hasSameMedias = (record: Stored, now: Medias) =>
    now === last.medias ||
    mediaIdsOf(record).every((id) => {
      const media = entityOf(now, id);
      const coverId = media && coverIdOf(media);
      return media === entityOf(last.medias, id) && entityOf(now, coverId) === entityOf(last.medias, coverId);
    });

  return createMemoSelector([stored, medias], (records, now) => {
    const joined: EntityMap<Joined> = Object.create(null);
    for (const id of Object.keys(records)) {
      const record = records[id];
      const isSame = last.records[id] === record && hasSameMedias(record, now);
      joined[id] = isSame ? last.joined[id] : join(record, now);
    }
    last = { records, medias: now, joined };
    return joined;
  });
};
