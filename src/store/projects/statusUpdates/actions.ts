/*
 * Defines the actions through which status updates are read, changed and reacted to. Each request
 * has three actions: the first carries its arguments, the success carries the answer, and the fail
 * carries an `ApiError`. Success and fail also take the starting action as their meta, so whoever
 * handles an answer can tell which request it belongs to and read that request's arguments again.
 */
import type { ApiError } from '@/api/http/ApiError';
import type { StatusUpdate } from '@/shared/records/report';
import {
  createActionFactory,
  createApiActionNames,
  entityActionsBuilder,
  type StoreAction,
} from '@/store/core/actions';

/**
 * The section is named here because a new update has no id of its own to be found by yet.
 */
type NewUpdate = { sectionId: string; data: object };
type UpdateChange = { statusUpdateId: string; data: object };
/** `sectionId`: the section that lists the update. */
type UpdateRemoval = { statusUpdateId: string; sectionId?: string };
/**
 * Adding and removing a reaction take the same payload; only the action type tells them apart.
 */
type UpdateReaction = { statusUpdateId: string; reaction: unknown };

/**
 * Each of these holds the type names of one request, whose `init`, `success` and `fail` are handed
 * to the factories below.
 */
const fetchItemNames = createApiActionNames('@statusUpdates/fetchItem');
const createNames = createApiActionNames('@statusUpdates/createStatusUpdate');
const updateNames = createApiActionNames('@statusUpdates/updateStatusUpdate');
const deleteNames = createApiActionNames('@statusUpdates/deleteStatusUpdate');
const createReactionNames = createApiActionNames('@statusUpdates/createReaction');
const deleteReactionNames = createApiActionNames('@statusUpdates/deleteReaction');

/**
 * The general entity actions are spread first, so a key written below would replace a general one
 * of the same name.
 */
export const statusUpdatesActions = {
  ...entityActionsBuilder('@statusUpdates')<StatusUpdate>(),

  fetchItem: createActionFactory(fetchItemNames.init)<string>(),
  fetchItemSuccess: createActionFactory(fetchItemNames.success)<StatusUpdate, StoreAction<string>>(),
  fetchItemFail: createActionFactory(fetchItemNames.fail)<ApiError, StoreAction<string>>(),

  createStatusUpdate: createActionFactory(createNames.init)<NewUpdate>(),
  createStatusUpdateSuccess: createActionFactory(createNames.success)<StatusUpdate, StoreAction<NewUpdate>>(),
  createStatusUpdateFail: createActionFactory(createNames.fail)<ApiError, StoreAction<NewUpdate>>(),

  updateStatusUpdate: createActionFactory(updateNames.init)<UpdateChange>(),
  updateStatusUpdateSuccess: createActionFactory(updateNames.success)<
    StatusUpdate,
    StoreAction<UpdateChange>
  >(),
  updateStatusUpdateFail: createActionFactory(updateNames.fail)<ApiError, StoreAction<UpdateChange>>(),

  deleteStatusUpdate: createActionFactory(deleteNames.init)<UpdateRemoval>(),
  deleteStatusUpdateSuccess: createActionFactory(deleteNames.success)<
    { statusUpdateId: string },
    StoreAction<UpdateRemoval>
  >(),
  deleteStatusUpdateFail: createActionFactory(deleteNames.fail)<ApiError, StoreAction<UpdateRemoval>>(),

  /** The answer to a reaction is the update's whole list of reactions. */
  createReaction: createActionFactory(createReactionNames.init)<UpdateReaction>(),
  createReactionSuccess: createActionFactory(createReactionNames.success)<
    unknown[],
    StoreAction<UpdateReaction>
  >(),
  createReactionFail: createActionFactory(createReactionNames.fail)<ApiError, StoreAction<UpdateReaction>>(),

  deleteReaction: createActionFactory(deleteReactionNames.init)<UpdateReaction>(),
  deleteReactionSuccess: createActionFactory(deleteReactionNames.success)<
    unknown[],
    StoreAction<UpdateReaction>
  >(),
  deleteReactionFail: createActionFactory(deleteReactionNames.fail)<ApiError, StoreAction<UpdateReaction>>(),
};
