import type { SecureStore } from './SecureStore';

/** A browser has no credential store: the entry lives as long as the tab. */
export const secureStore: SecureStore = {
  write: async (service, _userName, password) => sessionStorage.setItem(service, password),
  read: async (service) => sessionStorage.getItem(service) ?? undefined,
  remove: async (service) => sessionStorage.removeItem(service),
};
