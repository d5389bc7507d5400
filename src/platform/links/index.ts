import { Linking } from 'react-native';
import { isExternalUrl } from './isExternalUrl';
import { oncePerTap } from './oncePerTap';

/** The link that launched the app, if one did. The system names the same one for as long as the app runs. */
export const getLaunchUrl = () => Linking.getInitialURL();

/** Hears of links that are opened while the app runs; returns how to stop. */
export const onLink = (listener: (url: string) => void) => {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
  return () => subscription.remove();
};

/** Opens an address of the app's own choosing; fails when nothing on the device can. */
export const openUrl = oncePerTap((url): Promise<unknown> => Linking.openURL(url));

/** Opens an address that others wrote, if it is one that may be. False when it was not opened. */
export const openExternalUrl = async (url: string | undefined | null): Promise<boolean> => {
  if (!isExternalUrl(url)) return false;
  try {
    await openUrl(url);
    return true;
  } catch {
    return false;
  }
};
