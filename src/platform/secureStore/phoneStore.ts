import Storage from '@react-native-async-storage/async-storage';
import { Platform } from 'react-native';
import * as Keychain from 'react-native-keychain';
import { INSTALLED_KEY, type SecureStore } from './SecureStore';

/**
 * An iPhone keeps the secrets of an app that was deleted, and would sign its former owner in again for whoever installs
 * it next. The app's own values are gone by then. One value is enough to tell an update: versions that left no mark left
 * others. And values that cannot be read, as before the phone was first unlocked, tell nothing.
 */
const forgetEarlierInstallation = async (service: string) => {
  const keys = await Storage.getAllKeys().catch(() => [INSTALLED_KEY]);
  if (keys.includes(INSTALLED_KEY)) return;
  if (keys.length === 0) await Keychain.resetGenericPassword({ service });
  Storage.setItem(INSTALLED_KEY, 'true').catch(() => {});
};

/** One secret for each service name, kept by the phone's own credential store. */
export const phoneStore: SecureStore = {
  write: async (service, userName, password) => {
    const written = await Keychain.setGenericPassword(userName, password, { service });
    if (!written) throw new Error('The secure store refused the entry');
  },
  read: async (service) => {
    if (Platform.OS === 'ios') await forgetEarlierInstallation(service);
    const entry = await Keychain.getGenericPassword({ service });
    return entry ? entry.password : undefined;
  },
  remove: async (service) => {
    await Keychain.resetGenericPassword({ service });
  },
};
