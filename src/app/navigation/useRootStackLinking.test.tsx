import type { NavigationContainerRefWithCurrent } from '@react-navigation/native';
import { renderHook, waitFor } from '@testing-library/react-native';
import { LoggerContext, LoggerLevel } from '@/core/logger/logger';
import type { RootStackParamList } from '@/screens/routes';
import { launchLink } from './launchLink';
import { useRootStackLinking } from './useRootStackLinking';

const mockDevice = { open: (_url: string) => {} };
jest.mock('@/platform/links', () => ({
  getLaunchUrl: async () => null,
  onLink: (listener: (url: string) => void) => {
    mockDevice.open = listener;
    return () => {};
  },
}));

const start = (link?: string, routeNames: string[] = ['SpaceHome']) => {
  if (link) launchLink.keep(link);
  else launchLink.forget();
  const screens = { isReady: true, routeNames };
  const navigation = { isReady: () => screens.isReady, getRootState: () => screens };
  const use = () =>
    useRootStackLinking(navigation as unknown as NavigationContainerRefWithCurrent<RootStackParamList>);
  const linking = renderHook(use, {
    wrapper: ({ children }) => (
      <LoggerContext.Provider value={{ level: LoggerLevel.TRACE }}>{children}</LoggerContext.Provider>
    ),
  }).result.current;
  return { linking, screens };
};

const log = jest.spyOn(console, 'debug').mockImplementation(() => {});

it('uses a sign-in link once, and writes its secret nowhere', async () => {
  const url = 'tallowmere://token_login?tokenId=secret';
  const { linking } = start(url);
  expect(await linking.getInitialURL?.()).toBe(url);
  expect(await linking.getInitialURL?.()).toBeNull();
  expect(JSON.stringify(log.mock.calls)).not.toContain('secret');
});

it('keeps a link into a space through the sign-in, and forgets it at the sign-out', async () => {
  const url = 'tallowmere://s1/posts/p1';
  const { linking } = start(url);
  expect(await linking.getInitialURL?.()).toBe(url);
  expect(await linking.getInitialURL?.()).toBe(url);
  launchLink.forget();
  expect(await linking.getInitialURL?.()).toBeNull();
});

it('lets a link that is opened too early wait until there are screens', async () => {
  const { linking, screens } = start();
  const shown: string[] = [];
  linking.subscribe?.((url) => shown.push(url));
  screens.isReady = false;
  mockDevice.open('tallowmere://s1/posts/p1');
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(shown).toEqual([]);
  screens.isReady = true;
  await waitFor(() => expect(shown).toEqual(['tallowmere://s1/posts/p1']));
});

it('keeps a link into a space for after the sign-in when nobody is signed in', async () => {
  const { linking } = start(undefined, ['UserLogin']);
  const shown: string[] = [];
  linking.subscribe?.((url) => shown.push(url));
  mockDevice.open('tallowmere://s1/posts/p1');
  await waitFor(async () => expect(await linking.getInitialURL?.()).toBe('tallowmere://s1/posts/p1'));
  mockDevice.open('tallowmere://user/forgot-password');
  await waitFor(() => expect(shown).toEqual(['tallowmere://user/forgot-password']));
});
