import type { EntityId } from '@/store/core/actions';
import { BaseEntitySelectors, type RootSelector } from '@/store/core/selectors';
import type { StorageAppAccount } from './actions';
import type { StorageAppsState } from './reducer';

export class StorageAppsSelectors extends BaseEntitySelectors<StorageAppAccount> {
  readonly connectedApps: RootSelector<EntityId[]>;

  constructor(state: RootSelector<StorageAppsState>) {
    super(state);
    this.connectedApps = this.cs([this.all], (accounts) =>
      accounts.filter(({ data }) => !!data).map(({ id }) => id),
    );
  }
}
