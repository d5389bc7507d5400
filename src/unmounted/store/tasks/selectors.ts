import type { Task } from '@/shared/records/task';
import { BaseEntitySelectors } from '@/store/core/selectors';

export class TasksSelectors extends BaseEntitySelectors<Task> {}
