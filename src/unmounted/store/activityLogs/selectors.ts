import type { Story } from '@/shared/records/story';
import type { Paging } from '@/shared/utils/paging';
import { BaseEntitySelectors, type RootSelector } from '@/store/core/selectors';
import type { StoriesSelectors } from '@/store/workspace/stories/selectors';
import type { ActivityLogsState } from './reducer';

export class ActivityLogsSelectors extends BaseEntitySelectors<Story, ActivityLogsState> {
  readonly paging: RootSelector<Paging | undefined>;
  readonly filters: RootSelector<unknown>;
  readonly isLoadedOnce: RootSelector<boolean>;

  constructor(state: RootSelector<ActivityLogsState>, stories: Pick<StoriesSelectors, 'entities'>) {
    super(state, stories.entities);
    this.paging = this.cs([state], ({ paging }) => paging);
    this.filters = this.cs([state], ({ filters }) => filters);
    this.isLoadedOnce = this.cs([state], ({ loadedOnce = false }) => loadedOnce);
  }
}
