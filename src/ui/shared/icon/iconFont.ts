import { isLoaded, loadAsync } from 'expo-font';
import { useSyncExternalStore } from 'react';
// The glyph map holds every outline too, and nobody needs them: 30 KB of the first script.
import CODE_POINTS from '../../../../assets/icons/codepoints.json';

export const ICON_FONT_FAMILY = 'tl-web-icons';

const glyphs = new Map(Object.entries(CODE_POINTS).map(([name, code]) => [name, String.fromCodePoint(code)]));

/** An unknown name draws nothing: a newer service may know more glyphs than this font. */
export const getGlyph = (name: string | undefined) => glyphs.get(name ?? '') ?? '';

const listeners = new Set<() => void>();

void loadAsync({ [ICON_FONT_FAMILY]: require('../../../../assets/fonts/tl-web-icons.ttf') })
  // Without its font the app still works: every icon button has a name of its own.
  .catch(() => {})
  .then(() => {
    for (const listener of listeners) listener();
  });

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => listeners.delete(listener);
};

/** False until glyphs can be drawn; before that they would show as empty boxes. */
export const useIsIconFontReady = () => useSyncExternalStore(subscribe, () => isLoaded(ICON_FONT_FAMILY));
