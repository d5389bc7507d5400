import { filterMacros, toSearchMacroItems } from './engageSearch';

it('finds a saved reply by a word anywhere in its text, in spite of a typing error', () => {
  const macros = [
    { name: 'Thanks', body: 'Thank you for your message. We shall look into your refund soon.' },
    { name: 'Opening hours', body: 'We are open from nine to five.' },
  ];
  const searchIndex = toSearchMacroItems(macros);
  expect(filterMacros('refudn', { searchIndex, macros })).toEqual([macros[0]]);
  expect(filterMacros('', { searchIndex, macros })).toBe(macros);
});
