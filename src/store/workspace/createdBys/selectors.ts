import type { CreatedBy } from '@/shared/records/createdBy';
import { BaseEntitySelectors } from '@/store/core/selectors';

export class CreatedBysSelectors extends BaseEntitySelectors<CreatedBy> {}
