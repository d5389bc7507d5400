import {
  getActionFromState,
  getPathFromState,
  type LinkingOptions,
  type NavigationContainerRefWithCurrent,
} from '@react-navigation/native';
import { useMemo } from 'react';
import { first, map, Observable, switchMap, timer } from 'rxjs';
import { useConfig } from '@/core/config/useConfig';
import { useLogger } from '@/core/logger/logger';
import { getLaunchUrl, onLink } from '@/platform/links';
import { isSigningIn } from '@/screens/auth/ownSignIn';
import type { RootStackParamList, SpaceHomeRouteParams } from '@/screens/routes';
import { launchLink } from './launchLink';
import { getLinkedState, ROOT_STACK_PATHS } from './linkedState';

export type RootStackLinkingConfig = LinkingOptions<RootStackParamList>;

const withoutQuery = (url: string) => url.replace(/[?#].*$/s, '');

type ShownState = Parameters<typeof getPathFromState>[0];

/**
 * Screens without an address: what a drawer shows lies in the store, and the steps of the composer in what is composed.
 */
const withoutNameless = (state: ShownState): ShownState => {
  const routes = state.routes.map(({ state: nested, ...route }) =>
    !nested || nested.type === 'drawer' || route.name === 'Compose'
      ? route
      : { ...route, state: withoutNameless(nested) },
  );
  return { ...state, routes } as ShownState;
};

const READY_CHECK_DELAY = 200;

/** How links become screens. `navigation` tells which screens there are. */
export const useRootStackLinking = (
  navigation?: NavigationContainerRefWithCurrent<RootStackParamList>,
): RootStackLinkingConfig => {
  const { LINK_URI_SCHEME } = useConfig();
  const logger = useLogger();
  return useMemo(() => {
    const prefix = `${LINK_URI_SCHEME}://`;
    const toPath = (url: string) => url.slice(prefix.length);
    const isSpaceLink = (url: string) => getLinkedState(toPath(url))?.routes[0].name === 'SpaceHome';
    const isSignedOut = () => !!navigation?.getRootState()?.routeNames.includes('UserLogin');
    // What leads into a space is only kept for after the sign-in.
    const mayFollow = (url: string) =>
      !isSignedOut() || isSpaceLink(url) || !isSigningIn(navigation?.getCurrentRoute?.());

    return {
      prefixes: [prefix],
      config: ROOT_STACK_PATHS,
      getStateFromPath: (path) => getLinkedState(path),
      // Only the browser shows this. It names the open screen, never what else that screen was handed.
      getPathFromState: (state, config) => {
        const [root] = state.routes;
        const wanted = launchLink.peek();
        // Until the member has signed in, the address stays what they asked for.
        if (root.name === 'UserLogin' && wanted && isSpaceLink(wanted)) return `/${toPath(wanted)}`;
        const isSpaceKnown = !!(root.params as SpaceHomeRouteParams | undefined)?.spaceId;
        if (root.name === 'SpaceHome' && !isSpaceKnown) return '/';
        return withoutQuery(getPathFromState(withoutNameless(state), config));
      },
      // A link into a space builds all screens anew, so that going back leads to the dashboard of that space.
      getActionFromState: (state, config) => {
        if (state.routes[0].name === 'SpaceHome') return undefined;
        const action = getActionFromState(state, config);
        // Back to the login page that is there, instead of a second one above it.
        if (action?.type === 'NAVIGATE') Object.assign(action.payload.params ?? {}, { pop: true });
        return action;
      },
      getInitialURL: async () => {
        // It must not outlive a sign-out. Where no screens are known, there is none.
        const url = await (navigation ? launchLink.read() : getLaunchUrl());
        // Without the query, where sign-in links carry their secret.
        logger.debug('getInitialURL', url ? withoutQuery(url) : undefined);
        return url;
      },
      subscribe: (listener) => {
        const links$ = new Observable<string>((subscriber) => onLink((url) => subscriber.next(url)));
        // There are no screens while the member's record loads; the link waits for them, and for a sign-in to end.
        const whenReady = (url: string) =>
          timer(0, READY_CHECK_DELAY).pipe(
            first(() => !navigation || (navigation.isReady() && mayFollow(url))),
            map(() => url),
          );
        const subscription = links$.pipe(switchMap(whenReady)).subscribe((url) => {
          if (isSignedOut() && isSpaceLink(url)) launchLink.keep(url);
          else listener(url);
        });
        return () => subscription.unsubscribe();
      },
    };
  }, [LINK_URI_SCHEME, logger, navigation]);
};
