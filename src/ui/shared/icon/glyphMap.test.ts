import codes from '../../../../assets/icons/codepoints.json';
import WebIconGlyphMap from './WebIconGlyphMap';

const drawn = Object.fromEntries(
  WebIconGlyphMap.icons.map(({ properties }) => [properties.name, properties.code]),
);

describe('the glyph map', () => {
  it('was built from the committed code points, each used once', () => {
    expect(drawn).toEqual(codes);
    expect(new Set(Object.values(codes)).size).toBe(Object.keys(codes).length);
  });

  it('keeps the codes that older records and fonts rely on', () => {
    const first = WebIconGlyphMap.icons.slice(0, 16).map(({ properties }) => properties.code);
    expect(first).toEqual([
      59914, 59913, 59912, 59911, 59910, 59909, 59908, 59907, 59906, 59902, 59901, 59900, 59899, 59898, 59897,
      59896,
    ]);
  });
});
