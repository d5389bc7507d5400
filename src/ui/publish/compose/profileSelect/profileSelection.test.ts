/*
 * Checks what a press does to the selection, which rows are locked and how select all is marked.
 * The cases share four channels and one set of rules, in which twitter is limited and lapsed
 * channels cannot be chosen.
 */
import type { SocialProfile } from '@/shared/records/profile';
import {
  getAllStatus,
  pressProfiles,
  profileGroupDisabled,
  type SelectionRules,
  socialProfileDisabled,
} from './profileSelection';

/**
 * A valid Facebook page unless the fields say otherwise.
 */
const channel = (id: string, fields: Partial<SocialProfile> = {}): SocialProfile => ({
  id,
  name: id,
  network: 'facebook',
  type: 'fb_page',
  isValid: true,
  ...fields,
});
const page = channel('page');
const lapsed = channel('lapsed', { isValid: false });
const x1 = channel('x1', { network: 'twitter', type: 'tw_profile' });
const x2 = channel('x2', { network: 'twitter', type: 'tw_profile' });
const all = [page, lapsed, x1, x2];
const rules: SelectionRules = {
  profiles: all,
  valueProperty: 'id',
  multiDisabledNetworks: ['twitter'],
  disableInvalidProfiles: true,
};

// The status sets the direction: 'checked' takes away, 'indeterminate' adds. 'gone' matches no
// channel and stays both times. Kept values come first, and added ones follow in the order of the
// profiles.
it.each([
  [
    'adds what is missing, never a lapsed channel',
    ['x2', 'gone'],
    'indeterminate',
    ['x2', 'gone', 'page', 'x1'],
  ],
  [
    'takes all away, lapsed channels too, but nothing unknown',
    ['lapsed', 'page', 'gone'],
    'checked',
    ['gone'],
  ],
] as const)('a press on a row of channels %s', (_why, value, status, after) =>
  expect(pressProfiles(value, all, status, rules)).toEqual(after),
);

// The limit stops a second choice but must not trap the first: x1 stays free to be taken away, and
// so does either of two already chosen.
it.each([
  ['a second one where a post takes one', x2, ['x1'], true],
  ['the one that is chosen', x1, ['x1'], false],
  ['any of two that were chosen together', x2, ['x1', 'x2'], false],
  ['a lapsed one', lapsed, [], true],
  ['one of another network', page, ['x1'], false],
])('a channel that cannot be pressed: %s', (_why, profile, value, isDisabled) =>
  expect(socialProfileDisabled(profile, value, rules)).toBe(isDisabled),
);

it('marks "select all" by the channels that can be chosen', () => {
  // The third list lacks 'lapsed' and is still complete, while 'gone' alone is enough for
  // 'indeterminate'.
  const marks = [[], ['gone'], ['page', 'x1', 'x2']].map((value) => getAllStatus(value, rules));
  expect(marks).toEqual(['unchecked', 'indeterminate', 'checked']);
  // Where no channel can be chosen, a lapsed one that is chosen counts after all.
  expect(getAllStatus(['lapsed'], { ...rules, profiles: [lapsed] })).toBe('checked');
});

it('offers no group without a channel that works', () => {
  const isDisabled = (channels: string[]) => profileGroupDisabled({ id: 'g', name: 'g', channels }, rules);
  // One working channel is enough to free a group; an empty group is locked.
  expect([['lapsed', 'gone'], [], ['lapsed', 'page']].map(isDisabled)).toEqual([true, true, false]);
});
