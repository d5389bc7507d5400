import type { LinkInBio, LinkTrackingContextValue } from '@/shared/records/networkOptions';

export const createLinkTrackingContext = (): Required<LinkTrackingContextValue> => ({
  urlParams: [],
  shortenDomain: null,
});

export const createLinkInBio = () =>
  ({ link: '', linkTrackingContext: createLinkTrackingContext() }) satisfies LinkInBio;

export const LINK_IN_BIO_INITIAL_VALUE = createLinkInBio();
