import { APP_COLORS, getColorOb, getContrastColor, getFormattingStyleFromColor } from './appColors';

it('writes white on the nine dark colours and black on all others', () => {
  expect(APP_COLORS.filter(({ contrast }) => contrast === 'white').map(({ name }) => name)).toEqual([
    'blue',
    'darkslategrey',
    'indigo',
    'mediumvioletred',
    'crimson',
    'black',
    'darkblue',
    'maroon',
    'teal',
  ]);
  expect([getContrastColor('navy'), getContrastColor('white')]).toEqual(['white', 'black']);
});

it('falls back to cornsilk for a name that it does not know to the letter', () => {
  for (const name of ['CornSilk', '', undefined, 'no colour']) expect(getColorOb(name).name).toBe('cornsilk');
  expect(getFormattingStyleFromColor('lightgray')).toEqual({ 'background-color': '#d3d3d3', color: 'black' });
});
