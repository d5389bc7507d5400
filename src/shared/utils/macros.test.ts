import { filterMacros, toSearchMacroItems } from './engageSearch';
import { isMacroAvailableForChannel, manageMacroFormValidator, resolveMacroAvailableOn } from './macros';

it.each([
  ['everywhere', null, undefined, true],
  ['where it is allowed', ['group'], 'a', true],
  ['not elsewhere', ['group'], 'b', false],
  ['not without a channel', ['group'], undefined, false],
])('offers a saved reply %s', (_why, availableOn, channelId, isAvailable) =>
  expect(isMacroAvailableForChannel({ availableOn, availableOnChannelIds: ['a'] }, channelId)).toBe(
    isAvailable,
  ),
);

it('names the channels and groups of a saved reply in their order', () =>
  expect(
    resolveMacroAvailableOn(
      { availableOn: ['b', 'gone', 'a'] },
      { a: 'first a', b: 'first b' },
      { b: 'second b' },
    ),
  ).toEqual(['second b', 'first a']));

it.each([
  [{ body: 'Hi' }, { nameRequired: true }],
  [{ name: 'Hi', body: '', actions: [] }, { bodyOrActionsRequired: true }],
  [{ name: 'Hi', body: '', actions: [{ type: 'commentHide' }] }, null],
])('checks %j', (macro, errors) => expect(manageMacroFormValidator(macro)).toEqual(errors));

it('finds a saved reply by a word anywhere in its text, in spite of a typing error', () => {
  const macros = [
    { name: 'Thanks', body: 'Thank you for your message. We shall look into your refund soon.' },
    { name: 'Opening hours', body: 'We are open from nine to five.' },
  ];
  const searchIndex = toSearchMacroItems(macros);
  expect(filterMacros('refudn', { searchIndex, macros })).toEqual([macros[0]]);
  expect(filterMacros('', { searchIndex, macros })).toBe(macros);
});
