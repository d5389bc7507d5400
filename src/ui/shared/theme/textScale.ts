import { Platform, useWindowDimensions } from 'react-native';
import { useFontScale } from '@/platform/fontScale';

/** Beyond this, rows and bars of fixed height would no longer hold their texts. */
export const MAX_FONT_SIZE_MULTIPLIER = 1.5;

/**
 * Headlines are large already: when they grow as much as the rest, they break in the middle of a word, and the titles of
 * pages end in it.
 */
export const getMaxTextScale = (variant: string) =>
  /^(headline|display|titleLarge)/.test(variant) ? 1.2 : MAX_FONT_SIZE_MULTIPLIER;

/** The member's text size, capped. */
export const useTextScale = () => Math.min(useFontScale(), MAX_FONT_SIZE_MULTIPLIER);

/** Whether a bar of this many points at the usual text size would hold no more than the screen's does now. */
export const useIsNarrowerThan = (points: number) => useWindowDimensions().width / useTextScale() < points;

/** Phones enlarge texts by themselves; in a browser the theme has to. */
export const useAppliedTextScale = () => {
  const textScale = useTextScale();
  return Platform.OS === 'web' ? textScale : 1;
};
