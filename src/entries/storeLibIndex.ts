export * from './reducerFactoriesIndex';
export * from './selectorClassesIndex';
export * from './sliceActionsIndex';
export * from './sliceEpicsIndex';
export * from './sliceUtilsIndex';
export * from './storeUtilsIndex';
