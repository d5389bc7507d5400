import type { LoginRouteParams } from '../routes';

/** What a link may tell the login page. */
export const LOGIN_LINK_FIELDS = ['mail', 'tokenId', 'user', 'hash', 'expires', 'isMobile'];

/** Nothing to sign in with. */
export const SPENT_LINK: LoginRouteParams = {
  tokenId: undefined,
  user: undefined,
  expires: undefined,
  hash: undefined,
  isMobile: undefined,
  isFromSso: undefined,
};

/** Any page can write a link. Of its query a screen takes the fields that are meant for it, and no others. */
export const readLinkQuery = (query: string, allowed: readonly string[] = []) => {
  const fields = [...new URLSearchParams(query)].filter(([name]) => allowed.includes(name));
  return fields.length > 0 ? Object.fromEntries(fields) : undefined;
};

/** What the link tells with which a single sign-on ends. The app never hands it out: whoever has it is signed in. */
export const readSsoReturn = (url: string): LoginRouteParams => {
  const [, query = ''] = url.split('#')[0].split(/\?(.*)/s);
  // What another link has brought meanwhile is no part of it.
  return { ...SPENT_LINK, ...readLinkQuery(query, LOGIN_LINK_FIELDS), isFromSso: true };
};
