import type { StatusUpdate } from '@/shared/records/report';
import { entityActionsBuilder, requestActions } from '@/store/core/actions';

type NewUpdate = { sectionId: string; data: object };
type UpdateChange = { statusUpdateId: string; data: object };
/** `sectionId`: the section that lists the update. */
type UpdateRemoval = { statusUpdateId: string; sectionId?: string };
type UpdateReaction = { statusUpdateId: string; reaction: unknown };

export const statusUpdatesActions = {
  ...entityActionsBuilder('@statusUpdates')<StatusUpdate>(),
  ...requestActions('@statusUpdates/fetchItem')<string, StatusUpdate>(),
  ...requestActions('@statusUpdates/createStatusUpdate')<NewUpdate, StatusUpdate>(),
  ...requestActions('@statusUpdates/updateStatusUpdate')<UpdateChange, StatusUpdate>(),
  ...requestActions('@statusUpdates/deleteStatusUpdate')<UpdateRemoval, { statusUpdateId: string }>(),

  /** The answer to a reaction is the update's whole list of reactions. */
  ...requestActions('@statusUpdates/createReaction')<UpdateReaction, unknown[]>(),
  ...requestActions('@statusUpdates/deleteReaction')<UpdateReaction, unknown[]>(),
};
