/*
 * Narrows the listed brand voices to those of the current space and exposes the error kept with
 * the list.
 */
import type { BrandVoice } from '@/shared/records/brandVoice';
import { ListedDirectorySelectors } from '@/store/core/listedDirectory';
import type { RootSelector } from '@/store/core/selectors';
import type { SpacesSelectors } from '@/store/workspace/spaces/selectors';
import type { BrandVoicesState } from './reducer';

export class BrandVoicesSelectors extends ListedDirectorySelectors<BrandVoice, BrandVoicesState> {
  readonly collectionError = this.cs([this.state], (state) => state?.collectionError);

  constructor(state: RootSelector<BrandVoicesState>, spaces: Pick<SpacesSelectors, 'currentItemId'>) {
    super(state, ({ collectionIds }) => collectionIds);
    // Replaced after super(), since it builds on `this.org`. The match is strict: a voice without
    // a spaceId shows only while the current id is undefined too.
    this.all = this.cs([this.org, spaces.currentItemId], (voices, currentSpaceId) =>
      this.emptyCheck(voices.filter(({ spaceId }) => spaceId === currentSpaceId)),
    );
  }
}
