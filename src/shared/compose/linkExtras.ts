import type { LinkInBio, LinkTrackingContextValue } from '@/shared/records/networkOptions';
import { presentFields } from '@/shared/utils/presentFields';

export const createLinkTrackingContext = (): Required<LinkTrackingContextValue> => ({
  urlParams: [],
  shortenDomain: null,
});

/** What a record leaves out is not tracked: requests have to say so. */
export const toLinkTrackingContext = (
  stored: LinkTrackingContextValue | null | undefined,
): Required<LinkTrackingContextValue> => ({ ...createLinkTrackingContext(), ...presentFields(stored ?? {}) });

export const createLinkInBio = () =>
  ({ link: '', linkTrackingContext: createLinkTrackingContext() }) satisfies LinkInBio;

export const LINK_IN_BIO_INITIAL_VALUE = createLinkInBio();

/** The tracking that new links start with: the preset, unless the member has set some. */
export const resolveDefaultLinkTrackingPreset = <Parameter>(
  isEnabled: boolean,
  current: readonly Parameter[] | null | undefined,
  preset: Parameter[] | null | undefined,
): Parameter[] | null => (isEnabled && !current?.length && preset?.length ? preset : null);
