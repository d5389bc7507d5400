import type { AuthBrowser } from './AuthBrowser';

const WINDOW_NAME = 'tallowmere-sign-in';
const HOME = `${window.location.origin}/`;

const isReturning = window.name === WINDOW_NAME && !!window.opener;

// This is the window in which a sign-in has come back: it hands its address to the page that waits for it.
if (isReturning) {
  window.opener.postMessage(window.location.href, window.location.origin);
  // Its own app must not use the link up before the window is gone.
  window.history.replaceState(null, '', HOME);
  // The waiting page closes the window once it has the address: a window that closes itself can be gone before
  // its message is heard, which looks like a member who gave up.
  setTimeout(() => window.close(), 5_000);
}

/** A window of its own. It returns to this page's origin, which stands for the app's own scheme. */
export const authBrowser: AuthBrowser = {
  isAvailable: async () => true,
  open: (url, returnUrl) =>
    new Promise((resolve) => {
      const signIn = window.open(url, WINDOW_NAME, 'popup,width=500,height=650');
      if (!signIn) {
        // A browser refuses windows that come long after the tap. The sign-in leads back to this page anyway.
        window.location.assign(url);
        return;
      }
      const finish = (result: { type: string; url?: string }) => {
        clearInterval(watch);
        window.removeEventListener('message', hear);
        resolve(result);
      };
      const hear = ({ source, origin, data }: MessageEvent) => {
        if (source !== signIn || origin !== window.location.origin || typeof data !== 'string') return;
        finish({ type: 'success', url: data.replace(HOME, returnUrl) });
        signIn.close();
      };
      const watch = setInterval(() => signIn.closed && finish({ type: 'dismiss' }), 500);
      window.addEventListener('message', hear);
    }),
};
