export { TfaDialog } from '@/screens/auth/TfaDialog';
export { useUserLogout } from '@/screens/auth/useUserLogout';
export { NoSpaceFoundPage } from '@/screens/space/NoSpaceFoundPage';
export { SpaceLockedPage } from '@/screens/space/SpaceLockedPage';
