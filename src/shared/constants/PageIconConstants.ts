/** The skin-tone modifiers of the Unicode standard, from light to dark. `default` has no modifier. */
export enum EmojiSkinTone {
  default = 0,
  light = 1,
  mediumLight = 2,
  medium = 3,
  mediumDark = 4,
  dark = 5,
}

const PICKERS = ['emoji', 'icon', 'external', 'color'] as const;

export type PageIconPicker = (typeof PICKERS)[number];

export const PageIconConstants = {
  SIZES: ['xs', 'sm', 'md', 'lg', 'xl'],
  /** The kinds that a member can pick; the app itself also makes avatars and web icons. */
  PICKERS,
  TYPES: [...PICKERS, 'avatar', 'webIcon'],
  EMOJI_SKIN_TONES: EmojiSkinTone,
} as const;
