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
