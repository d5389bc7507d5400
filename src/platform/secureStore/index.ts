import type * as Phone from './phoneStore';
import type { SecureStore } from './SecureStore';

// Required when it is needed: other hosts load what rests on it where there is no phone.
const getStore = () => (require('./phoneStore') as typeof Phone).phoneStore;

export const secureStore: SecureStore = {
  write: async (...entry) => getStore().write(...entry),
  read: async (service) => getStore().read(service),
  remove: async (service) => getStore().remove(service),
};
