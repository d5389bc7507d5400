/** A domain under which links of a space can be shortened. */
export type UrlShortnerDomain = { id: string; label: string };
