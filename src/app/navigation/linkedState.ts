import { getStateFromPath, type LinkingOptions, type PathConfigMap } from '@react-navigation/native';
import { LOGIN_LINK_FIELDS, noteLinkedMail, readLinkQuery } from '@/screens/auth/loginLink';
import type { RootStackParamList } from '@/screens/routes';

type LinkingConfig = NonNullable<LinkingOptions<RootStackParamList>['config']>;

/** Which path opens which screen. Each nested stack names the screen that lies beneath a linked one. */
export const ROOT_STACK_PATHS: LinkingConfig = {
  screens: {
    UserLogin: {
      path: 'user',
      initialRouteName: 'Login',
      screens: {
        Login: 'login',
        ForgotPassword: 'forgot-password',
        GetSigninLink: 'get-sign-in-link',
        SSOLogin: 'sso-login',
        SSOLoginWebview: 'sso-login-url',
      },
    },
    SpaceHome: {
      path: ':spaceId',
      initialRouteName: 'Dashboard',
      screens: {
        Dashboard: {
          path: 'dashboard',
          initialRouteName: 'ConversationListTab',
          screens: {
            ConversationListTab: 'engage/:folderType?/:folderId?',
            PlannerTab: 'publish',
            SettingsTab: 'settings',
          },
        },
        Compose: 'compose',
        ConversationDetail: 'conversations/:conversationId',
        ContactDetail: 'contacts/:contactId',
        ContactConversationsList: 'contacts/:contactId/conversations',
        PostDetail: 'posts/:postId',
        Gallery: 'gallery',
        InstagramShare: 'posts/:postId/instagram-share',
        TikTokShare: 'posts/:postId/tiktok-share',
      } as PathConfigMap<object>,
    },
    NoSpaceFound: 'no-space',
  },
} as LinkingConfig;

const QUERY_FIELDS: Record<string, string[]> = {
  Login: LOGIN_LINK_FIELDS,
  ForgotPassword: ['mail'],
  GetSigninLink: ['mail'],
  SSOLogin: ['mail'],
};

/** Ids from links and push messages end in the paths of requests, which they must not be able to leave. */
export const isSafeId = (id: unknown): id is string =>
  typeof id === 'string' && /^[\w:.-]+$/.test(id) && id !== '.' && id !== '..';

interface LinkedRoute {
  name: string;
  params?: object;
  state?: LinkedState;
}
interface LinkedState {
  index?: number;
  routes: LinkedRoute[];
}

const isSafe = (state: LinkedState): boolean =>
  state.routes.every(
    ({ params = {}, state: nested }) =>
      // Parts of a path that may be missing are there as undefined.
      Object.values(params).every((value) => value === undefined || isSafeId(value)) &&
      (!nested || isSafe(nested)),
  );

const withQuery = (state: LinkedState, query: string): LinkedState => {
  const last = state.routes[state.routes.length - 1];
  const linked = last.state ? { ...last, state: withQuery(last.state, query) } : openLinkedRoute(last, query);
  return { ...state, routes: [...state.routes.slice(0, -1), linked] };
};

const openLinkedRoute = (route: LinkedRoute, query: string): LinkedRoute => {
  // The web view shows what our own request was answered, never an address out of a link.
  const name = route.name === 'SSOLoginWebview' ? 'SSOLogin' : route.name;
  const fields = readLinkQuery(query, QUERY_FIELDS[name]);
  noteLinkedMail(fields?.mail);
  const params = { ...route.params, ...fields };
  return Object.keys(params).length > 0 ? { name, params } : { name };
};

/** The screens that a link opens, or nothing for a link that the app does not know. */
export const getLinkedState = (link: string, config: LinkingConfig = ROOT_STACK_PATHS) => {
  const [path, query = ''] = link.split('#')[0].split(/\?(.*)/s);
  const known = path.replace(/^\/?(magic_login|token_login)(?=\/|$)/, 'user/login');
  const state = getStateFromPath(known, config) as LinkedState | undefined;
  if (!state || !isSafe(state)) return undefined;
  const isSpace = state.routes[0].name === 'SpaceHome';
  if (isSpace && /^\/?(user|no-space)(\/|$)/.test(known)) return undefined;
  return withQuery(state, query) as ReturnType<typeof getStateFromPath>;
};
