import { Linking } from 'react-native';

/** The link that launched the app, if one did. */
export const getLaunchUrl = () => Linking.getInitialURL();

/** Opens an address of the app's own choosing; fails when nothing on the device can. */
export const openUrl = (url: string): Promise<unknown> => Linking.openURL(url);

export const canOpenUrl = (url: string) => Linking.canOpenURL(url);

/**
 * Opens an address that others wrote. Only the web, mail and telephone pass: any other scheme could start
 * apps, or sign-in links of our own. False when it was not opened.
 */
export const openExternalUrl = async (url: string | undefined | null): Promise<boolean> => {
  if (!url || !/^(https?:\/\/|mailto:|tel:)/i.test(url)) return false;
  try {
    await Linking.openURL(url);
    return true;
  } catch {
    return false;
  }
};
