import { deviceFacts } from '@/platform/deviceFacts';

// A header takes plain letters only; some makers name their models in others.
const plain = (text: string) => text.replace(/[^\x20-\x7e]/g, '').trim();

/** Sent with every request, to whichever host. */
export const DEFAULT_API_HEADERS: Readonly<Record<string, string>> = {
  'tl-mobile-app': 'true',
  get 'app-version-name'() {
    return plain(deviceFacts.versionName);
  },
  get 'app-version-code'() {
    return plain(deviceFacts.buildNumber);
  },
  get 'device-id'() {
    return plain(deviceFacts.modelId);
  },
  get 'system-name'() {
    return plain(deviceFacts.systemName);
  },
};
