import type { Task } from '@/shared/records/task';
import { entityActionsBuilder, requestActions } from '@/store/core/actions';

type SpaceTask = { spaceId: string; id: string };
type TaskAnswer = { item: Task };

export const tasksActions = {
  ...entityActionsBuilder('@tasks')<Task>(),
  ...requestActions('@tasks/fetchItems')<{ spaceId: string }, { items: Task[] }>(),
  ...requestActions('@tasks/fetchItem')<SpaceTask, TaskAnswer>(),
  ...requestActions('@tasks/createItem')<{ spaceId: string; item: object }, TaskAnswer>(),
  ...requestActions('@tasks/patchItem')<SpaceTask & { item: object }, TaskAnswer>(),
  ...requestActions('@tasks/deleteItem')<SpaceTask, SpaceTask>(),
};

export default tasksActions;
