/** The public page of one channel, with links and posts. Further fields are kept as the server sends them. */
export type LinkInBioPage = {
  id: string;
  channelId: string;
  heroText?: string;
  /** Absent when the page has none. */
  heroImage?: { url: string };
  hideBranding?: boolean;
  networkLinks?: unknown;
  headerCtaText?: string;
  headerCtaUrl?: string;
  ctas?: unknown;
};
