import type { LinkPreset } from '@/shared/records/linkPreset';
import type { EntityId } from '@/store/core/actions';
import { ListedDirectorySelectors } from '@/store/core/listedDirectory';
import type { RootSelector } from '@/store/core/selectors';
import type { SpacesSelectors } from '@/store/workspace/spaces/selectors';
import type { LinkPresetsState } from './reducer';

export class LinkPresetsSelectors extends ListedDirectorySelectors<LinkPreset, LinkPresetsState> {
  readonly active: RootSelector<LinkPreset[]>;
  readonly defaultPreset: RootSelector<LinkPreset | undefined>;

  constructor(state: RootSelector<LinkPresetsState>, spaces: Pick<SpacesSelectors, 'currentItemId'>) {
    super(state);
    this.all = this.cs([this.org, spaces.currentItemId], (presets, spaceId) =>
      this.emptyCheck(presets.filter((preset) => spaceId && preset.spaceId === spaceId)),
    );
    this.active = this.cs([this.all], (presets) =>
      this.emptyCheck(presets.filter(({ isActive }) => isActive)),
    );
    this.defaultPreset = this.cs([this.active], (presets) => presets.find(({ isDefault }) => isDefault));
  }

  activeBySpace(spaceId: EntityId | undefined) {
    return this.cs([this.org], (presets) =>
      this.emptyCheck(presets.filter((preset) => spaceId && preset.spaceId === spaceId && preset.isActive)),
    );
  }
}
