import type { MediaEntity } from '@/shared/records/media';
import type { EntityId } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import { BaseEntitySelectors } from '@/store/core/selectors';
import { coverIdOf, withCover } from './mediasUtils';
import type { MediasState } from './reducer';

export class MediasSelectors extends BaseEntitySelectors<MediaEntity, MediasState> {
  /** The medium together with its cover: the same object until one of the two changes. */
  mediaById(id: EntityId | undefined | null) {
    const media = this.itemById(id || undefined);
    const cover = this.cs([media, this.entities], (own, entities) =>
      entityOf(entities, own && coverIdOf(own)),
    );
    return this.cs([media, cover], (own, ownCover) => own && withCover(own, ownCover));
  }

  mediaByIds(ids: readonly EntityId[]) {
    return this.cs(
      ids.map((id) => this.mediaById(id)),
      (...medias) => this.emptyCheck(medias.flatMap((media) => media ?? [])),
    );
  }
}
