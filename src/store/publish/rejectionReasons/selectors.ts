import type { PublishRejectionReason } from '@/shared/records/publishRejectionReason';
import { entitiesOf } from '@/store/core/entityAdapter';
import { BaseEntitySelectors, type RootSelector } from '@/store/core/selectors';
import type { SpacesSelectors } from '@/store/workspace/spaces/selectors';
import { type RejectionReasonsState, spaceReadOf } from './reducer';

export class RejectionReasonsSelectors extends BaseEntitySelectors<
  PublishRejectionReason,
  RejectionReasonsState
> {
  /** The reasons of every space that was read; `all` holds those of the current one. */
  readonly org: RootSelector<PublishRejectionReason[]>;

  constructor(state: RootSelector<RejectionReasonsState>, spaces: SpacesSelectors) {
    super(state);
    const { cs } = this;
    this.org = cs([this.ids, this.entities], (ids, entities) => this.emptyCheck(entitiesOf(entities, ids)));
    this.all = cs([this.org, spaces.currentItemId], (reasons, spaceId) => this.ofSpace(reasons, spaceId));
    this.stateLoaded = cs(
      [state, spaces.currentItemId],
      (own, spaceId) => spaceReadOf(own, spaceId)?.loaded ?? false,
    );
    this.stateLoading = cs(
      [state, spaces.currentItemId],
      (own, spaceId) => spaceReadOf(own, spaceId)?.loading ?? false,
    );
  }

  bySpace(spaceId: string | undefined) {
    return this.cs([this.org], (reasons) => this.ofSpace(reasons, spaceId));
  }

  loadedBySpace(spaceId: string | undefined) {
    return this.cs([this.state], (own) => spaceReadOf(own, spaceId)?.loaded ?? false);
  }

  loadingBySpace(spaceId: string | undefined) {
    return this.cs([this.state], (own) => spaceReadOf(own, spaceId)?.loading ?? false);
  }

  errorBySpace(spaceId: string | undefined) {
    return this.cs([this.state], (own) => spaceReadOf(own, spaceId)?.error);
  }

  private ofSpace(reasons: PublishRejectionReason[], spaceId: string | undefined) {
    return this.emptyCheck(reasons.filter((reason) => spaceId && reason.spaceId === spaceId));
  }
}
