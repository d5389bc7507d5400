import type { Actor } from '@/shared/records/story';
import { entityActionsBuilder } from '@/store/core/actions';

export const actorsActions = entityActionsBuilder('@actors')<Actor>();
