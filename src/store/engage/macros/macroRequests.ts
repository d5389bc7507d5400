import type { StoreAction } from '@/store/core/actions';
import { isCurrentResult, type KeyedRequests } from '@/store/core/keyedRequests';
import { macrosActions } from './actions';

/** The list of a space. */
export const spaceScope = (spaceId: string) => `space:${spaceId}`;

/** The list of the organization, or of some of its spaces. */
export const organizationScope = (spaceIds?: readonly string[]) =>
  spaceIds?.length ? `organization:${[...spaceIds].sort().join(',')}` : 'organization';

export const listKey = (scope: string) => `list:${scope}`;
export const itemKey = (id: string) => `item:${id}`;
export const updateKey = (id: string) => `update:${id}`;
export const deleteKey = (id: string) => `delete:${id}`;

const KEYS: Record<string, (payload: never) => string> = {
  [macrosActions.fetchItems.type]: (spaceId: string) => listKey(spaceScope(spaceId)),
  [macrosActions.fetchOrganizationItems.type]: ({ spaceIds }: { spaceIds?: string[] }) =>
    listKey(organizationScope(spaceIds)),
  [macrosActions.fetchItem.type]: itemKey,
  [macrosActions.createItem.type]: ({ spaceId }: { spaceId: string }) => `create:${spaceId}`,
  [macrosActions.updateItem.type]: ({ id }: { id: string }) => updateKey(id),
  [macrosActions.deleteItem.type]: ({ id }: { id: string }) => deleteKey(id),
  [macrosActions.bulkCreateItems.type]: ({ spaceId }: { spaceId: string }) => `bulk:${spaceId}`,
};

/** Requests of one key give way to each other: the newest one counts. */
export const macroRequestKey = ({ type, payload }: StoreAction) => KEYS[type]!(payload as never);

/** Whether the slice still waits for the answer to this start action. */
export const isAwaited = (state: KeyedRequests, action: StoreAction) =>
  isCurrentResult(state, macroRequestKey(action), action);
