import type { CustomField } from '@/shared/records/customField';
import { orderByWeight } from '@/shared/utils/orderByWeight';
import type { EntityId } from '@/store/core/actions';
import { entitiesOf } from '@/store/core/entityAdapter';
import type { RootSelector } from '@/store/core/selectors';
import type { SpacesSelectors } from '@/store/workspace/spaces/selectors';
import { KeyedDirectorySelectors } from '../keyedDirectory';
import type { CustomFieldsState } from './reducer';

type Scope = CustomField['scope'];

/** `org` holds the fields of all spaces, `all` and its kin those of the current one. */
export class CustomFieldsSelectors extends KeyedDirectorySelectors<CustomField, CustomFieldsState> {
  readonly org: RootSelector<CustomField[]>;
  readonly conversationFields: RootSelector<CustomField[]>;
  readonly contactFields: RootSelector<CustomField[]>;
  readonly publishPostFields: RootSelector<CustomField[]>;

  constructor(state: RootSelector<CustomFieldsState>, spaces: Pick<SpacesSelectors, 'currentItemId'>) {
    super(state);
    const { cs } = this;
    const directoryIds = cs([state], (own) => own?.directoryIds);
    this.org = cs([directoryIds, this.entities], (ids = [], entities) =>
      this.emptyCheck(orderByWeight(entitiesOf(entities, ids))),
    );
    this.all = cs([this.org, spaces.currentItemId], (fields, spaceId) =>
      this.emptyCheck(fields.filter((field) => spaceId && field.spaceId === spaceId)),
    );
    this.conversationFields = this.itemsByMap(({ scope }) => scope === 'conversation');
    this.contactFields = this.itemsByMap(({ scope }) => scope === 'contact');
    this.publishPostFields = this.itemsByMap(({ scope }) => scope === 'publishPost');
  }

  organizationFieldsByType(scope: Scope) {
    return this.cs([this.org], (fields) => this.emptyCheck(fields.filter((field) => field.scope === scope)));
  }

  fieldsBySpaceAndType(spaceId: EntityId | undefined, scope: Scope) {
    return this.cs([this.organizationFieldsByType(scope)], (fields) =>
      this.emptyCheck(fields.filter((field) => spaceId && field.spaceId === spaceId)),
    );
  }
}
