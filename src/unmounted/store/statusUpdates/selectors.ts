import type { StatusUpdate } from '@/shared/records/report';
import type { EntityId } from '@/store/core/actions';
import { entitiesOf } from '@/store/core/entityAdapter';
import { BaseEntitySelectors, type RootSelector } from '@/store/core/selectors';
import type { StatusUpdatesState } from './reducer';

const newestFirst = (a: StatusUpdate, b: StatusUpdate) => {
  const [earlier = '', later = ''] = [a.createdAt, b.createdAt];
  if (earlier === later) return 0;
  return earlier < later ? 1 : -1;
};

/** "Current" are the updates of the section that is open. */
export class StatusUpdatesSelectors extends BaseEntitySelectors<StatusUpdate, StatusUpdatesState> {
  readonly currentPinned: RootSelector<StatusUpdate[]>;
  readonly currentFeed: RootSelector<StatusUpdate[]>;

  constructor(state: RootSelector<StatusUpdatesState>, currentIds: RootSelector<EntityId[]>) {
    super(state);
    const listed = (isPinned: boolean) =>
      this.cs([this.entities, currentIds], (updates, ids) =>
        this.emptyCheck(
          entitiesOf(updates, ids)
            .filter((update) => update.isPinned === isPinned)
            .sort(newestFirst),
        ),
      );
    this.currentPinned = listed(true);
    this.currentFeed = listed(false);
  }
}
