import { Platform } from 'react-native';
import { useFontScale } from '@/platform/fontScale';

/** Beyond this, rows and bars of fixed height would no longer hold their texts. */
export const MAX_FONT_SIZE_MULTIPLIER = 1.5;

/** Headlines are large already, and break in the middle of a word when they grow as much as the rest. */
export const getMaxTextScale = (variant: string) =>
  /^(headline|display)/.test(variant) ? 1.2 : MAX_FONT_SIZE_MULTIPLIER;

/** The member's text size, capped. */
export const useTextScale = () => Math.min(useFontScale(), MAX_FONT_SIZE_MULTIPLIER);

/** Phones enlarge texts by themselves; in a browser the theme has to. */
export const useAppliedTextScale = () => {
  const textScale = useTextScale();
  return Platform.OS === 'web' ? textScale : 1;
};
