import type { SharedLinkType } from '@/shared/records/sharedLink';
import type { EntityId } from '@/store/core/actions';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';
import type { StoredSharedLink } from './sharedLinksUtils';

type Items = { items: StoredSharedLink[] };

/** The type tells which of the ids is read. */
type NewLink = {
  type: SharedLinkType;
  sharedLink: object;
  reportId?: EntityId;
  projectId?: EntityId;
  postId?: EntityId;
  postGroupId?: EntityId;
  spaceId?: EntityId;
};

// The answers of three reads bear names of their own.
const { fetchReportItems } = requestActions('@sharedLinks/fetchReportItems')<
  EntityId,
  Items & { reportId: EntityId }
>();
const { fetchProjectItems } = requestActions('@sharedLinks/fetchProjectItems')<
  EntityId,
  Items & { projectId: EntityId }
>();
const { fetchPublishCalendarItems } = requestActions('@sharedLinks/fetchPublishCalendarItems')<
  EntityId,
  StoredSharedLink[]
>();

/** A read is called with the id of what the links lead to. */
export const sharedLinksActions = {
  ...entityActionsBuilder('@sharedLinks')<StoredSharedLink>(),

  fetchActiveSpaceItems: createActionFactory('@sharedLinks/fetchActiveSpaceItems')(),
  ...requestActions('@sharedLinks/fetchSpaceItems')<EntityId, StoredSharedLink[], { meta: unknown }>(),

  fetchReportItems,
  fetchItemsSuccess: fetchReportItems.success,
  fetchItemsFail: fetchReportItems.fail,
  fetchProjectItems,
  fetchProjectSuccess: fetchProjectItems.success,
  fetchProjectFail: fetchProjectItems.fail,
  ...requestActions('@sharedLinks/fetchPostItems')<EntityId, Items & { postId: EntityId }>(),
  ...requestActions('@sharedLinks/fetchPostGroupItems')<EntityId, Items & { postGroupId: EntityId }>(),
  fetchPublishCalendarItems,
  fetchPublishCalendarSuccess: fetchPublishCalendarItems.success,
  fetchPublishCalendarFail: fetchPublishCalendarItems.fail,
  ...requestActions('@sharedLinks/fetchChannelManageItems')<EntityId, StoredSharedLink[]>(),

  /** Makes links of every type. */
  ...requestActions('@sharedLinks/createReportItem')<NewLink, StoredSharedLink>(),
  ...requestActions('@sharedLinks/updateItem')<{ id: EntityId; updates: object }, StoredSharedLink>(),
  ...requestActions('@sharedLinks/deleteItem')<EntityId, EntityId>(),
};
