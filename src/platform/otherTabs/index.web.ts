import type { StoredElsewhere } from './index';

export const hasTabs = true;

export const onStoredElsewhere = (callback: (stored: StoredElsewhere) => void): (() => void) => {
  const tell = ({ key, oldValue: before, newValue: after }: StorageEvent) => callback({ key, before, after });
  window.addEventListener('storage', tell);
  return () => window.removeEventListener('storage', tell);
};
