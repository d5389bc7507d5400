import type { ComponentType } from 'react';
import { UserLoginPage } from '@/screens/auth/UserLoginPage';
import { lazyPage } from '@/screens/lazyPage';
import type { RootStackParamList } from '@/screens/routes';
import { SpaceHomePage } from '@/screens/space/SpaceHomePage';
import { SpaceLockedPage } from '@/screens/space/SpaceLockedPage';

// biome-ignore lint/suspicious/noExplicitAny: the navigator hands each screen its own route
type RootScreens = Partial<Record<keyof RootStackParamList, ComponentType<any>>>;

const SpaceAwaitedPage = lazyPage(() => import('@/screens/laterPages'), 'SpaceAwaitedPage');

/** What a member meets; the first one is where they start. */
export const SIGNED_IN_SCREENS: RootScreens = {
  SpaceHome: SpaceHomePage,
  SpaceLocked: SpaceLockedPage,
  NoSpaceFound: SpaceAwaitedPage,
};

export const SIGNED_OUT_SCREENS: RootScreens = { UserLogin: UserLoginPage };
