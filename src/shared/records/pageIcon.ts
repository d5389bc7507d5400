/** The small picture that users, groups, channels, tags, spaces and posts carry. */
export type PageIcon =
  | { type: 'emoji'; emoji: string }
  | { type: 'icon'; icon: { icon: string; color?: string } }
  | { type: 'external'; external: { url: string } }
  | { type: 'color'; color: string }
  | { type: 'avatar'; avatar: { url: string | null; initials: string; color?: string } }
  | { type: 'webIcon'; webIcon: { webIcon: string; color?: string; rounded?: boolean } };
