import type { MediaEntity } from '@/shared/records/media';
import type { EntityMap } from '@/store/core/entityAdapter';
import { createMemoSelector } from '@/store/core/memoSelector';
import type { RootSelector } from '@/store/core/selectors';

type Medias = EntityMap<MediaEntity>;

/**
 * Records with their media in place of the ids. Each stays the same object until it or one of its media
 * changes, so that one changed post redraws one row.
 */
export const createJoinedWithMedias = <Stored extends object, Joined>(
  stored: RootSelector<EntityMap<Stored>>,
  medias: RootSelector<Medias>,
  /** Every medium that the joined record shows. */
  mediasOf: (record: Stored, medias: Medias) => (MediaEntity | undefined)[],
  join: (record: Stored, medias: Medias) => Joined,
): RootSelector<EntityMap<Joined>> => {
  const earlier = new WeakMap<Stored, { from: Medias; own: (MediaEntity | undefined)[]; joined: Joined }>();
  const joinOnce = (record: Stored, from: Medias) => {
    const known = earlier.get(record);
    if (known?.from === from) return known.joined;
    const own = mediasOf(record, from);
    const isSame = known?.own.length === own.length && own.every((media, i) => media === known.own[i]);
    const joined = known && isSame ? known.joined : join(record, from);
    earlier.set(record, { from, own, joined });
    return joined;
  };
  return createMemoSelector([stored, medias], (records, from) => {
    const all: EntityMap<Joined> = Object.create(null);
    for (const id of Object.keys(records)) all[id] = joinOnce(records[id], from);
    return all;
  });
};
