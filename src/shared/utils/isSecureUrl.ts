import { serviceSettings } from '@/platform/settings/serviceSettings';

/** A service on this very machine: "localhost" with a port. It is reached without a prefix and in the clear. */
export const isLocalDomain = (domain: string) => /^localhost:\d+$/i.test(domain);

const parse = (url: string | undefined) => {
  // Parsers disagree on backslashes and on user info, so such an address names no host at all.
  if (!url || url.includes('\\')) return undefined;
  try {
    const parsed = new URL(url);
    return parsed.username || parsed.password ? undefined : parsed;
  } catch {
    return undefined;
  }
};

/** The host of an absolute address in lower case and without its port; absent when it names none safely. */
export const urlHost = (url: string | undefined) => parse(url)?.hostname.toLowerCase() || undefined;

/** Whether what is sent to this address, a token included, stays private on its way. */
export const isSecureUrl = (url: string | undefined, baseDomain: string = serviceSettings.BASE_DOMAIN) => {
  const parsed = parse(url);
  if (!parsed) return false;
  if (parsed.protocol === 'https:' || parsed.protocol === 'wss:') return true;
  const isPlain = parsed.protocol === 'http:' || parsed.protocol === 'ws:';
  return isPlain && isLocalDomain(baseDomain) && parsed.hostname.toLowerCase() === 'localhost';
};
