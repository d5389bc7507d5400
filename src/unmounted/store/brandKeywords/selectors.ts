import type { BrandKeyword } from '@/shared/records/brandKeyword';
import { entitiesOf } from '@/store/core/entityAdapter';
import type { RootSelector } from '@/store/core/selectors';
import type { SpacesSelectors } from '@/store/workspace/spaces/selectors';
import { KeyedDirectorySelectors } from '../keyedDirectory';
import type { BrandKeywordsState } from './reducer';

/** `org` holds the keywords of all spaces, the others those of the current one. */
export class BrandKeywordsSelectors extends KeyedDirectorySelectors<BrandKeyword, BrandKeywordsState> {
  readonly org: RootSelector<BrandKeyword[]>;
  readonly active: RootSelector<BrandKeyword[]>;
  readonly deleted: RootSelector<BrandKeyword[]>;

  constructor(state: RootSelector<BrandKeywordsState>, spaces: Pick<SpacesSelectors, 'currentItemId'>) {
    super(state);
    const directoryIds = this.cs([state], (own) => own?.directoryIds);
    this.org = this.cs([directoryIds, this.entities], (ids = [], entities) =>
      this.emptyCheck(entitiesOf(entities, ids)),
    );
    this.all = this.cs([this.org, spaces.currentItemId], (keywords, spaceId) =>
      this.emptyCheck(keywords.filter((keyword) => spaceId && keyword.spaceId === spaceId)),
    );
    this.active = this.itemsByMap(({ isActive, isDeleted }) => !!isActive && !isDeleted);
    this.deleted = this.itemsByMap(({ isDeleted }) => !!isDeleted);
  }
}
