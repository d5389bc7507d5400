import { deviceFacts } from '@/platform/deviceFacts';

// A header takes plain letters only; some makers name their models in others.
const plain = (text: string) => text.replace(/[^\x20-\x7e]/g, '').trim();

/** Sent with every request, to whichever host. */
export const DEFAULT_API_HEADERS: Readonly<Record<string, string>> = {
  'tl-mobile-app': 'true',
  'app-version-name': plain(deviceFacts.versionName),
  'app-version-code': plain(deviceFacts.buildNumber),
  'device-id': plain(deviceFacts.modelId),
  'system-name': plain(deviceFacts.systemName),
};
