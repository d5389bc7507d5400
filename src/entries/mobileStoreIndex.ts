export { ActionsContext, ActionsProvider } from '@/store/core/ActionsProvider';
export {
  useActions,
  useAppDispatch,
  useAppSelector,
  useAppStore,
} from '@/store/core/hooks';
export { useMediaSession } from '@/store/publish/medias/useMediaSession';
export { MobileStoreProvider, useMobileStore } from '@/store/root/MobileStoreProvider';
export * from './selectorInstancesIndex';
