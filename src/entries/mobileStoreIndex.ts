export { ActionsContext, ActionsProvider } from '@/store/core/ActionsProvider';
export {
  useActions,
  useAppDispatch,
  useAppSelector,
  useAppStore,
  useMediaSession,
} from '@/store/core/hooks';
export { MobileStoreProvider, useMobileStore } from '@/store/core/MobileStoreProvider';
export * from './selectorInstancesIndex';
