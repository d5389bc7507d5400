import { colord, extend } from 'colord';
import names from 'colord/plugins/names';

extend([names]);

/** Reads a colour in any notation, names included. */
export const parseColor = (color: string) => {
  const { r, g, b } = colord(color).toRgb();
  return [r, g, b];
};
