import * as Keychain from 'react-native-keychain';
import type { SecureStore } from './SecureStore';

/** One secret for each service name, kept by the phone's own credential store. */
export const secureStore: SecureStore = {
  write: async (service, userName, password) => {
    const written = await Keychain.setGenericPassword(userName, password, { service });
    if (!written) throw new Error('The secure store refused the entry');
  },
  read: async (service) => {
    const entry = await Keychain.getGenericPassword({ service });
    return entry ? entry.password : undefined;
  },
  remove: async (service) => {
    await Keychain.resetGenericPassword({ service });
  },
};
