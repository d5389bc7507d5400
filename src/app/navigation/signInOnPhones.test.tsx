import Storage from '@react-native-async-storage/async-storage';
import { NavigationContainer, useNavigationContainerRef } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, configure, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { NEVER, type Observable, of, throwError } from 'rxjs';
import { ApiContainerContext } from '@/api/http/ApiContainerProvider';
import { ApiError } from '@/api/http/ApiError';
import { type Auth, AuthContext } from '@/core/auth/AuthProvider';
import { LoggerContext, LoggerLevel } from '@/core/logger/logger';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { UserLoginPage } from '@/screens/auth/UserLoginPage';
import type { RootStackParamList } from '@/screens/routes';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';
import { useRootStackLinking } from './useRootStackLinking';

// A busy machine opens a page in more than the usual second.
configure({ asyncUtilTimeout: 4000 });

const RETURN_LINK = 'tallowmere://token_login?tokenId=t1';
const SIGN_IN_PAGE = 'https://login.lantern.example/start';

const mockPhone = {
  openLink: async (_url: string) => {},
  hasBrowser: true,
  browse: jest.fn(),
  webView: {} as { source?: object; onShouldStartLoadWithRequest?: (request: { url: string }) => boolean },
};
jest.mock('@/platform/links', () => ({
  getLaunchUrl: async () => null,
  onLink: (listener: (url: string) => void) => {
    mockPhone.openLink = async (url) => listener(url);
    return () => {};
  },
  openUrl: (url: string) => mockPhone.openLink(url),
}));
jest.mock('@/platform/authBrowser', () => ({
  authBrowser: {
    isAvailable: async () => mockPhone.hasBrowser,
    open: (...addresses: string[]) => mockPhone.browse(...addresses),
  },
}));
jest.mock('@/platform/webView', () => ({
  WebView: (props: object) => {
    mockPhone.webView = props;
    return null;
  },
}));

const Stack = createNativeStackNavigator<RootStackParamList>();

const Navigation = () => {
  const navigation = useNavigationContainerRef<RootStackParamList>();
  return (
    <NavigationContainer ref={navigation} linking={useRootStackLinking(navigation)}>
      <Stack.Navigator>
        <Stack.Screen name="UserLogin" component={UserLoginPage} />
      </Stack.Navigator>
    </NavigationContainer>
  );
};

const start = ({
  ssoUrl = SIGN_IN_PAGE,
  level = LoggerLevel.OFF,
  whoIs = (_token: string): Observable<object> => NEVER,
} = {}) => {
  const login = jest.fn();
  const codeIsDue = Object.assign(new ApiError({}), { error: { type: 'TFARequired', tokenId: 'pending' } });
  const loginApi = {
    ssoLogin: () => of({ ssoUrl }),
    magicLinkLoginMobile: () => throwError(() => codeIsDue),
    verifyTfaMobile: () => of({ login: true, tokenId: 'eve' }),
    whoIs,
  };
  render(
    <LoggerContext.Provider value={{ level }}>
      <AuthContext.Provider value={{ authState: {}, login, isAuthenticated: () => false } as unknown as Auth}>
        <ApiContainerContext.Provider value={{ get: () => loginApi } as never}>
          <TranslateMessageProvider locale="en">
            <PaperProviderWrapper dark={false}>
              <Navigation />
            </PaperProviderWrapper>
          </TranslateMessageProvider>
        </ApiContainerContext.Provider>
      </AuthContext.Provider>
    </LoggerContext.Provider>,
  );
  return { login };
};

const beginSingleSignOn = async () => {
  fireEvent.press(await screen.findByText('Log in with SSO'));
  fireEvent.changeText(await screen.findByLabelText('Email'), 'ben@lantern.example');
  fireEvent.press(screen.getByText('Log in with SSO'));
};

it('comes back from the sign-in browser with the very link that it returned', async () => {
  mockPhone.browse.mockResolvedValue({ type: 'success', url: RETURN_LINK });
  const { login } = start();
  await beginSingleSignOn();
  await waitFor(() => expect(login).toHaveBeenCalledWith('t1'));
  expect(mockPhone.browse.mock.calls).toEqual([[SIGN_IN_PAGE, 'tallowmere://']]);
});

it('shows the sign-in page in a web view where there is no such browser, and leaves it by the same link', async () => {
  mockPhone.hasBrowser = false;
  const { login } = start();
  await beginSingleSignOn();
  await waitFor(() => expect(mockPhone.webView.source).toEqual({ uri: SIGN_IN_PAGE }));
  mockPhone.hasBrowser = true;
  const mayLoad = (url: string) => mockPhone.webView.onShouldStartLoadWithRequest?.({ url });
  expect(mayLoad(`${SIGN_IN_PAGE}/2`)).toBe(true);
  act(() => {
    expect(mayLoad(RETURN_LINK)).toBe(false);
  });
  await waitFor(() => expect(login).toHaveBeenCalledWith('t1'));
});

it('opens no sign-in page that others could read', async () => {
  mockPhone.browse.mockClear();
  start({ ssoUrl: 'http://login.lantern.example/start' });
  await beginSingleSignOn();
  expect(await screen.findByText(/^An error occured/)).toBeTruthy();
  expect(mockPhone.browse).not.toHaveBeenCalled();
});

it('leads back to the login page that is there when a link arrives on another page', async () => {
  start();
  fireEvent.press(await screen.findByText('Forgot password?'));
  await screen.findByText('Reset your password');
  act(() => {
    mockPhone.openLink('tallowmere://user/login?mail=aiko@hoshino.example');
  });
  await waitFor(() => expect(screen.queryByText('Reset your password')).toBeNull());
  expect(screen.getAllByLabelText('Email', { includeHiddenElements: true })).toHaveLength(1);
});

it('follows the sign-in browser to no other place than the app itself', async () => {
  const foreign = 'https://evil.example/?tokenId=t1';
  mockPhone.browse.mockReset().mockResolvedValue({ type: 'success', url: foreign });
  start();
  await screen.findByText('Log in with SSO');
  const openLink = jest.spyOn(mockPhone, 'openLink');
  await beginSingleSignOn();
  await waitFor(() => expect(mockPhone.browse).toHaveBeenCalled());
  await act(async () => {});
  expect(openLink).not.toHaveBeenCalled();
});

it('asks for the code also after an e-mailed link', async () => {
  start();
  await screen.findByText('Forgot password?');
  act(() => {
    mockPhone.openLink('tallowmere://magic_login?user=u1&hash=h&expires=9');
  });
  expect(await screen.findByLabelText(/ 1\/6$/)).toBeTruthy();
});

it('writes no address of a sign-in to the log, also when the browser fails with one', async () => {
  const log = (['debug', 'error'] as const).map((channel) =>
    jest.spyOn(console, channel).mockImplementation(() => {}),
  );
  mockPhone.browse.mockRejectedValue(new Error(`No browser for ${RETURN_LINK}`));
  start({ level: LoggerLevel.TRACE });
  await beginSingleSignOn();
  const written = () => log.flatMap(({ mock }) => mock.calls.map((line) => line.map(String).join(' ')));
  await waitFor(() => expect(written()).toContainEqual(expect.stringContaining('Error opening SSO URL')));
  expect(written().join()).not.toContain('t1');
  jest.restoreAllMocks();
});

const tokenLink = (token: string) => `tallowmere://token_login?tokenId=${encodeURIComponent(token)}`;
const ACCOUNTS: Record<string, object> = {
  own: { id: 'aiko', email: 'aiko@hoshino.example' },
  eve: { id: 'eve', name: 'Aiko Hoshino', email: 'eve@evil.example' },
  mallory: { id: 'mallory', email: 'mallory@evil.example' },
  nobody: {},
};
const whoIs = (token: string) =>
  ACCOUNTS[token] ? of(ACCOUNTS[token]) : throwError(() => new ApiError(new Error('offline')));

const startWithTexts = async (answer = whoIs) => {
  await Storage.multiSet([
    ['LOCAL_DATA_OWNER', '"aiko"'],
    ['c1/reply', '{"text":"Dear customer"}'],
  ]);
  const app = start({ whoIs: answer });
  await screen.findByText('Forgot password?');
  return app;
};
const open = (url: string) => act(() => mockPhone.openLink(url));

describe('a link while the device keeps unsent texts', () => {
  // Whether a post counts as unsent is told by the composer's code, which a busy machine reads for seconds.
  beforeAll(() => void jest.requireActual('@/screens/laterPages'));
  afterEach(() => Storage.clear());

  it('signs their writer in', async () => {
    const { login } = await startWithTexts();
    await open(tokenLink('own'));
    await waitFor(() => expect(login).toHaveBeenCalledWith('own'));
  });

  it('to another account says whose it is, the latest link first, and waits for a word', async () => {
    const { login } = await startWithTexts();
    await open(tokenLink('mallory'));
    await screen.findByText('mallory@evil.example');
    await open(tokenLink('eve'));
    await screen.findByText('eve@evil.example');
    expect(screen.queryByText('mallory@evil.example')).toBeNull();
    fireEvent.press(screen.getByText('Cancel'));
    await waitFor(() => expect(screen.queryByText('eve@evil.example')).toBeNull());
    // The same link once more.
    await open(tokenLink('eve'));
    await screen.findByText('eve@evil.example');
    expect(login).not.toHaveBeenCalled();
    fireEvent.press(screen.getByText('Delete and sign in'));
    expect(login.mock.calls).toEqual([['eve']]);
  });

  it.each([
    ['pictures', 'c1/reply', { text: '', medias: [{ id: 'm1' }] }],
    ['a macro of a reply', 'c1/reply', { text: '', medias: [], actions: [{ type: 'assign' }] }],
    ['a macro whose note is there', 'c1/note', { text: '', medias: [], owed: [{ id: 'm', actions: [] }] }],
    ['the reason of a rejection', 'p1/rejection', { rejectionReason: 'Wrong tone', text: null }],
    ['a private reply', 'm1/privateReply', { text: 'Dear customer' }],
    [
      'a post',
      'spacePrefs',
      { entities: { s1: { composeValueV2: '{"composeFormGlobal":{"text":"New tea"}}' } }, ids: ['s1'] },
    ],
  ])('asks also when they are only %s', async (_what, key, kept) => {
    await Storage.multiSet([
      ['LOCAL_DATA_OWNER', '"aiko"'],
      [key, JSON.stringify(kept)],
    ]);
    const { login } = start({ whoIs });
    await screen.findByText('Forgot password?');
    await open(tokenLink('eve'));
    await screen.findByText('eve@evil.example');
    expect(login).not.toHaveBeenCalled();
  });

  it('lets a link wait while the member signs on, and takes it for no return', async () => {
    let comeBack = (_answer: object) => {};
    mockPhone.browse.mockReturnValue(
      new Promise((resolve) => {
        comeBack = resolve;
      }),
    );
    const { login } = await startWithTexts(() => NEVER);
    await beginSingleSignOn();
    await waitFor(() => expect(mockPhone.browse).toHaveBeenCalled());
    await open(tokenLink('eve'));
    await act(async () => {
      await new Promise((resolve) => setTimeout(resolve, 300));
    });
    expect(screen.queryByText('Signing in...')).toBeNull();
    await act(async () => comeBack({ type: 'success', url: 'tallowmere://user/login?error=denied' }));
    await screen.findByText('Signing in...');
    expect(login).not.toHaveBeenCalled();
  });

  it('asks also after a single sign-on, when a link has named the organization', async () => {
    mockPhone.browse.mockResolvedValue({ type: 'success', url: tokenLink('eve') });
    const { login } = await startWithTexts();
    await open('tallowmere://user/sso-login?mail=eve@evil.example');
    await screen.findByText('Single sign-on');
    fireEvent.press(screen.getAllByText('Log in with SSO').at(-1)!);
    await screen.findByText('Delete and sign in');
    expect(login).not.toHaveBeenCalled();
  });

  it('asks also after a code', async () => {
    const { login } = await startWithTexts();
    await open('tallowmere://magic_login?user=eve&hash=h&expires=9');
    fireEvent.changeText(await screen.findByLabelText(/ 1\/6$/), '123456');
    fireEvent.press(await screen.findByText('Submit'));
    await screen.findByText('eve@evil.example');
    expect(login).not.toHaveBeenCalled();
  });

  it.each(['nobody', 'unanswered'])('signs nobody in when it cannot be told who it is: %s', async (token) => {
    const { login } = await startWithTexts();
    await open(tokenLink(token));
    expect(await screen.findByText(/^An error occured/)).toBeTruthy();
    expect(login).not.toHaveBeenCalled();
  });
});

it.each([
  ['line breaks', 'a\r\nHost: evil.example'],
  ['letters that take two bytes', '新茶'],
  ['a megabyte', 'a'.repeat(1_000_000)],
])('refuses a token that no request can carry: %s', async (_why, token) => {
  const { login } = start();
  await screen.findByText('Forgot password?');
  await open(tokenLink(token));
  expect(await screen.findByText('This sign-in link can’t be used. Ask for a new one.')).toBeTruthy();
  expect(login).not.toHaveBeenCalled();
});
