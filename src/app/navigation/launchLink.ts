import { firstValueFrom, race, timer } from 'rxjs';
import { getLaunchUrl } from '@/platform/links';
import { steadyTime } from '@/platform/steadyTime';

const isSignInLink = (url: string) => /^[^?#]*\b(magic_login|token_login|user\/login)\b/.test(url);

// The first screen waits for the system's answer, which some phones never give.
const LONGEST_LINK_WAIT_MS = 1_000;

// A window that the system opens anew for reasons of its own is there at once, and names its old link.
const LONGEST_REOPENING_MS = 3_000;

let kept: string | null = null;
let named: string | null = null;

/** The answer comes once there is a window. */
const askSystem = () => {
  const asked = steadyTime();
  return getLaunchUrl().then(
    (url) => {
      const isReopened = url === named && steadyTime() - asked < LONGEST_REOPENING_MS;
      if (!url || isReopened || (url === named && isSignInLink(url))) return;
      named = url;
      kept ??= url;
    },
    () => {},
  );
};
let launched = askSystem();
let isFirstRead = true;

/**
 * The link that the member opened last. The system names the launching link for as long as the app runs, so it
 * is remembered here instead: a sign-in link works once, and a sign-out forgets any.
 */
export const launchLink = {
  read: async (): Promise<string | null> => {
    // Some systems name the link only after the app's code has begun.
    if (isFirstRead) launched = launched.then(() => (named ? undefined : askSystem()));
    isFirstRead = false;
    await firstValueFrom(race(launched, timer(LONGEST_LINK_WAIT_MS)));
    const url = kept;
    if (url && isSignInLink(url)) kept = null;
    return url;
  },
  peek: () => kept,
  /** For after the sign-in. */
  keep: (url: string) => {
    kept = url;
  },
  forget: () => {
    kept = null;
  },
  /** For a new window of the same app, which another link may have opened. */
  startAnew: () => {
    kept = null;
    launched = askSystem();
  },
};
