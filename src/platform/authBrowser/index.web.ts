import { maybeCompleteAuthSession, openAuthSessionAsync } from 'expo-web-browser';
import type { AuthBrowser } from './AuthBrowser';

// When this page is the one that a sign-in returns to, it hands its address over and closes.
maybeCompleteAuthSession();

/** A window of its own. It returns to this page's origin, which stands for the app's own scheme. */
export const authBrowser: AuthBrowser = {
  isAvailable: async () => true,
  open: async (url, returnUrl) => {
    const home = `${window.location.origin}/`;
    const answer = await openAuthSessionAsync(url, home);
    return 'url' in answer ? { ...answer, url: answer.url.replace(home, returnUrl) } : answer;
  },
};
