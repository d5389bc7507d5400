import type { CustomVariable } from '@/shared/records/customVariable';
import type { EntityId } from '@/store/core/actions';
import { ListedDirectorySelectors } from '@/store/core/listedDirectory';
import type { RootSelector } from '@/store/core/selectors';
import type { SpacesSelectors } from '@/store/workspace/spaces/selectors';
import type { CustomVariablesState } from './reducer';

/** Spaces that are null are all of them; a variable that names none is in none. */
export const isCustomVariableInSpace = ({ spaceIds }: CustomVariable, spaceId: EntityId | undefined) =>
  !!spaceId && (spaceIds === null || !!spaceIds?.includes(spaceId));

export class CustomVariablesSelectors extends ListedDirectorySelectors<CustomVariable, CustomVariablesState> {
  readonly collectionError = this.cs([this.state], (state) => state?.collectionError);

  constructor(state: RootSelector<CustomVariablesState>, spaces: Pick<SpacesSelectors, 'currentItemId'>) {
    super(state, ({ collectionIds }) => collectionIds);
    this.all = this.cs([this.org, spaces.currentItemId], (variables, spaceId) =>
      this.emptyCheck(variables.filter((variable) => isCustomVariableInSpace(variable, spaceId))),
    );
  }

  bySpace(spaceId: EntityId | undefined) {
    return this.cs([this.org], (variables) =>
      this.emptyCheck(variables.filter((variable) => isCustomVariableInSpace(variable, spaceId))),
    );
  }
}
