import type { ProfilePermissions } from '@/shared/records/space';
import type { EntityId } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import { BaseSelectors, type RootSelector } from '@/store/core/selectors';
import type { SpacesSelectors } from '@/store/workspace/spaces/selectors';
import type { SpaceContext, SpaceContextsState } from './reducer';

type Contexts = SpaceContextsState['contexts'];
type ContextSelector = RootSelector<SpaceContext | undefined>;

const isUsable = (context: SpaceContext | undefined): context is SpaceContext =>
  !!context?.loaded && !context.denied && context.membership?.spaceId === context.spaceId;

const NO_PERMISSIONS: ProfilePermissions = {};

const keep = (cache: Map<EntityId, ContextSelector>, spaceId: EntityId, make: () => ContextSelector) => {
  const selector = cache.get(spaceId) ?? make();
  cache.set(spaceId, selector);
  return selector;
};

export class SpaceContextsSelectors extends BaseSelectors<SpaceContextsState> {
  readonly organizationId: RootSelector<EntityId | undefined>;
  readonly contexts: RootSelector<Contexts>;
  readonly usableContexts: RootSelector<Contexts>;
  readonly profilePermissionsBySpace: RootSelector<Record<EntityId, ProfilePermissions>>;
  /** The spaces that the member administers, the current one first. */
  readonly adminSpaceIds: RootSelector<EntityId[]>;
  private readonly known = new Map<EntityId, ContextSelector>();
  private readonly usable = new Map<EntityId, ContextSelector>();

  constructor(
    state: RootSelector<SpaceContextsState>,
    spaces: Pick<SpacesSelectors, 'currentItemId' | 'membership'>,
  ) {
    super(state);
    const { cs } = this;
    this.organizationId = cs([state], ({ organizationId }) => organizationId);
    this.contexts = cs([state], ({ contexts }) => contexts);
    this.usableContexts = cs([this.contexts], (contexts) =>
      Object.fromEntries(Object.entries(contexts).filter(([, context]) => isUsable(context))),
    );
    this.profilePermissionsBySpace = cs([this.usableContexts], (contexts) =>
      Object.fromEntries(
        Object.entries(contexts).map(([spaceId, { profilePermissions }]) => [
          spaceId,
          profilePermissions ?? NO_PERMISSIONS,
        ]),
      ),
    );
    this.adminSpaceIds = cs(
      [spaces.currentItemId, spaces.membership, this.usableContexts],
      (currentId, membership, contexts) => {
        const isAdminHere = !!currentId && membership?.spaceId === currentId && membership.isAdmin;
        const others = Object.entries(contexts)
          .filter(([spaceId, context]) => spaceId !== currentId && context.membership?.isAdmin)
          .map(([spaceId]) => spaceId);
        return isAdminHere ? [currentId, ...others] : others;
      },
    );
  }

  /** The same selector each time, so that all who ask about a space share its result. */
  context(spaceId: EntityId) {
    return keep(this.known, spaceId, () =>
      this.cs([this.contexts], (contexts) => entityOf(contexts, spaceId)),
    );
  }

  usableContext(spaceId: EntityId) {
    return keep(this.usable, spaceId, () =>
      this.cs([this.context(spaceId)], (context) => (isUsable(context) ? context : undefined)),
    );
  }
}
