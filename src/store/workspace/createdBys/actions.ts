import type { CreatedBy } from '@/shared/records/createdBy';
import { entityActionsBuilder } from '@/store/core/actions';

export const createdBysActions = entityActionsBuilder('@createdBys')<CreatedBy>();
