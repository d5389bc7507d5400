import type { LinkInBio, LinkTrackingContextValue } from '@/shared/records/networkOptions';

export const createLinkTrackingContext = (): Required<LinkTrackingContextValue> => ({
  urlParams: [],
  shortenDomain: null,
});

export const createLinkInBio = () =>
  ({ link: '', linkTrackingContext: createLinkTrackingContext() }) satisfies LinkInBio;

export const LINK_IN_BIO_INITIAL_VALUE = createLinkInBio();

/** The tracking that new links start with: the preset, unless the member has set some. */
export const resolveDefaultLinkTrackingPreset = <Parameter>(
  isEnabled: boolean,
  current: readonly Parameter[] | null | undefined,
  preset: Parameter[] | null | undefined,
): Parameter[] | null => (isEnabled && !current?.length && preset?.length ? preset : null);
