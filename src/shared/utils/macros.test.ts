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
