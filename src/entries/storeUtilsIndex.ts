export {
  createActionFactory,
  createActionName,
  createApiActionNames,
  entityActionsBuilder,
  getActionType,
  isActionOf,
} from '@/store/core/actions';
export { normalizeEntity } from '@/store/core/normalizeEntity';
export {
  apiActionsPoll,
  apiActionsRace,
  apiRace,
  concatMapByKey,
  isOfType,
  restartOnRevision,
} from '@/store/core/operators';
export { createEntityReducer, createReducer } from '@/store/core/reducers';
export {
  BaseEntitySelectors,
  BaseSelectors,
  createEmptyItemsArray,
  createNonNullableSelector,
} from '@/store/core/selectors';
