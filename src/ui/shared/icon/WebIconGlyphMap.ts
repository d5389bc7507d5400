import selection from '../../../../assets/fonts/tl-web-icons.json';

interface GlyphRecord {
  icon: {
    paths: string[];
    attrs: object[];
    isMulticolor: boolean;
    isMulticolor2: boolean;
    colorPermutations: object;
    tags: string[];
    grid: number;
  };
  attrs: object[];
  properties: { order: number; id: number; name: string; prevSize: number; code: number };
  setIdx: number;
  setId: number;
  iconIdx: number;
}

/** Written by `npm run icons`. */
const WebIconGlyphMap: { IcoMoonType: string; icons: GlyphRecord[] } = selection;

export default WebIconGlyphMap;
