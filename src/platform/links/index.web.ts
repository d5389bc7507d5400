import { buildSettings } from '../settings';
import { isExternalUrl } from './isExternalUrl';
import { oncePerTap } from './oncePerTap';

const OWN_SCHEME = `${buildSettings.LINK_URI_SCHEME ?? 'tallowmere'}://`;

const launchUrl = OWN_SCHEME + (window.location.pathname + window.location.search).slice(1);

/** In the browser the page's address stands for the link that launched the app. */
export const getLaunchUrl = async (): Promise<string | null> => launchUrl;

/** A link always loads the page anew. */
export const onLink = (_listener: (url: string) => void) => () => {};

export const openUrl = oncePerTap(async (url): Promise<unknown> => {
  const link = document.createElement('a');
  link.href = url;
  link.target = '_blank';
  link.rel = 'noopener noreferrer';
  link.click();
  return true;
});

export const openExternalUrl = async (url: string | undefined | null): Promise<boolean> => {
  if (!isExternalUrl(url)) return false;
  await openUrl(url);
  return true;
};
