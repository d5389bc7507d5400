import type { LinkInBioPage } from '@/shared/records/linkInBioPage';
import type { EntityId } from '@/store/core/actions';
import { BaseEntitySelectors } from '@/store/core/selectors';
import type { WicklinksState } from './reducer';

export class DezovuzisSelectors extends BaseEntitySelectors<LinkInBioPage, WicklinksState> {
  byChannelId(channelId: EntityId) {
    return this.cs([this.all], (pages) => pages.find((page) => page.channelId === channelId));
  }
}
