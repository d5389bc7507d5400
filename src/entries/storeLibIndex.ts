export { initialSpaceContextsState } from '@/unmounted/store/spaceContexts/reducer';
export * from './reducerFactoriesIndex';
export * from './selectorClassesIndex';
export * from './sliceActionsIndex';
export * from './sliceEpicsIndex';
export * from './sliceUtilsIndex';
export * from './storeUtilsIndex';
