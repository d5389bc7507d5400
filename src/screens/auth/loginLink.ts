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
  const fields = [...new URLSearchParams(query)]
    .filter(([name]) => allowed.includes(name))
    // A token with a blank at its end would open the service, and be taken for another one when it no longer does.
    .map(([name, text]) => [name, text.trim()]);
  return fields.length > 0 ? Object.fromEntries(fields) : undefined;
};

const toDomain = (mail: string) => mail.normalize('NFKC').trim().toLowerCase().split('@').pop() as string;
const linkedDomains = new Set<string>();

/** For an address that a link writes into a field: whoever signs on with it may not know whose account that is. */
export const noteLinkedMail = (mail?: string) => {
  if (mail) linkedDomains.add(toDomain(mail));
};

/** Whether a link has named this organization's sign-on. */
export const isLinkedMail = (mail: string) => linkedDomains.has(toDomain(mail));

/**
 * What the link tells with which a single sign-on ends. The app never hands it out: whoever has it is signed in. Where a
 * link has named the organization, it counts as a link, too.
 */
export const readSsoReturn = (url: string, isByLink = false): LoginRouteParams => {
  const [, query = ''] = url.split('#')[0].split(/\?(.*)/s);
  const fields: LoginRouteParams = readLinkQuery(query, LOGIN_LINK_FIELDS) ?? {};
  // It can also tell of a failure, which signs nobody in.
  const isOwnSignIn = !isByLink && !!(fields.tokenId || fields.user);
  // What another link has brought meanwhile is no part of it.
  return { ...SPENT_LINK, ...fields, isFromSso: isOwnSignIn || undefined };
};
