import { manageMacroFormValidator, resolveMacroAvailableOn } from './macros';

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
