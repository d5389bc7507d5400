import type { ComponentType } from 'react';
import { UserLoginPage } from '@/screens/auth/UserLoginPage';
import type { RootStackParamList } from '@/screens/routes';
import { NoSpaceFoundPage } from '@/screens/space/NoSpaceFoundPage';
import { SpaceHomePage } from '@/screens/space/SpaceHomePage';
import { SpaceLockedPage } from '@/screens/space/SpaceLockedPage';

type RootScreens = Partial<Record<keyof RootStackParamList, ComponentType>>;

/** What a member meets; the first one is where they start. */
export const SIGNED_IN_SCREENS = {
  SpaceHome: SpaceHomePage,
  SpaceLocked: SpaceLockedPage,
  NoSpaceFound: NoSpaceFoundPage,
} satisfies RootScreens;

export const SIGNED_OUT_SCREENS = { UserLogin: UserLoginPage } satisfies RootScreens;
