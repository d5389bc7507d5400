import { isMacroAvailableForChannel } from './macros';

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
