import type { ProfilePermissions, Space, SpaceMembership, SpaceSettings } from '@/shared/records/space';
import { createActionFactory, requestActions, type StoreAction } from '@/store/core/actions';
import { spaceEntityActions } from '@/store/core/contextActions';

type SpaceToFetch = { id: string; forceReload?: boolean; setAsCurrentItem?: boolean };
export type SpacePin = { id: string; isPinned: boolean };
type EntityOrder = { navFolderId: string; items: string[] };
export type EntityReorder = { scope: string; id: string; reorder: EntityOrder };
type SpaceSettingsChange = { spaceId: string; settings: SpaceSettings };

/** What asks for data of the current space: an own request, or the choice of a space. */
export type SpaceDataTrigger = StoreAction<{ id?: string }>;

const toId = (id?: string) => ({ id });

export const spacesActions = {
  ...spaceEntityActions,
  ...requestActions('@spaces/fetchItems')<void, Space[]>(),
  ...requestActions('@spaces/fetchItem')<SpaceToFetch, Space>(),
  ...requestActions('@spaces/fetchMembership', toId)<SpaceMembership, { trigger: SpaceDataTrigger }>(),
  ...requestActions('@spaces/fetchPermissions', toId)<ProfilePermissions, { trigger: SpaceDataTrigger }>(),
  ...requestActions('@spaces/fetchSettings', toId)<SpaceSettings, { trigger: SpaceDataTrigger }>(),
  ...requestActions('@spaces/updateName')<{ spaceId: string; name: string }, Space>(),
  ...requestActions('@spaces/updateSettings')<SpaceSettingsChange, SpaceSettings>(),
  ...requestActions('@spaces/reorderSpaceEntities', 'reorderEntities')<EntityReorder, EntityOrder>(),
  ...requestActions('@spaces/updateSpacePin')<SpacePin, SpacePin>(),

  removeProfilePermission: createActionFactory('@spaces/removeProfilePermission')<string>(),
  syncInit: createActionFactory('@spaces/syncInit')<string | undefined>(),
  syncCancel: createActionFactory('@spaces/syncCancel')<string | undefined>(),
};
