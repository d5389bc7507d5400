import type { PublishRejectionReason } from '@/shared/records/publishRejectionReason';
import {
  createActionFactory,
  entityActionsBuilder,
  requestActions,
  type StoreAction,
} from '@/store/core/actions';

/** A change here cut the first read of a space's reasons short: the read is to start again. */
export type SpaceReadRestart = { action: StoreAction; spaceId: string };

export const rejectionReasonsActions = {
  ...entityActionsBuilder('@rejectionReasons')<PublishRejectionReason>(),

  fetchActiveSpaceItems: createActionFactory('@rejectionReasons/fetchActiveSpaceItems')(),
  /** Called with the id of a space of the current organization. */
  fetchActiveOrgSpaceItems: createActionFactory('@rejectionReasons/fetchActiveOrgSpaceItems')<string>(),

  /** `refetch` reads again what is held. */
  ...requestActions('@rejectionReasons/fetchSpaceItems')<
    { organizationId: string; spaceId: string },
    PublishRejectionReason[],
    { meta: { refetch?: boolean; restart?: SpaceReadRestart } | undefined }
  >(),
  ...requestActions('@rejectionReasons/createItem')<
    { spaceId: string; item: Partial<PublishRejectionReason> },
    PublishRejectionReason
  >(),
  ...requestActions('@rejectionReasons/deleteItem')<{ spaceId: string; id: string }, string>(),
};
