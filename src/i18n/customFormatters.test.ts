import { CUSTOM_FORMATTERS } from './customFormatters';

it.each([
  ['list', ['Aoi', 'Ben'], undefined, 'Aoi and Ben'],
  ['positions', [0, 2], undefined, '1 and 3'],
  ['size', ['a', 'b', 'c'], undefined, '3'],
  ['listSplice', ['a', 'b', 'c'], '2', 'a and b'],
  ['indexPosition', 4, undefined, '5'],
  ['dateFormat', '2025-03-05', 'YYYY/MM/DD', '2025/03/05'],
  ['capitalize', 'émile writes', undefined, 'Émile writes'],
])('%s', (name, value, option, text) => {
  expect(CUSTOM_FORMATTERS[name](value, 'en', option)).toBe(text);
});
