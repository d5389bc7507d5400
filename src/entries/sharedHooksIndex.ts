export { useApiLoading } from '@/core/hooks/useApiLoading';
export { useCanDeactivatePage } from '@/core/hooks/useCanDeactivatePage';
export { useDarkMode } from '@/core/hooks/useDarkMode';
export { useIsFirstRender } from '@/core/hooks/useIsFirstRender';
export { useLocale } from '@/core/hooks/useLocale';
export {
  NavigationGuardStateType,
  useNavigationGuardState,
  useValidateAllNavigationGuards,
} from '@/core/hooks/useNavigationGuardState';
