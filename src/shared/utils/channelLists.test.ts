import type { ProfileGroup, SocialProfile } from '../records/profile';
import {
  filterSocialNetworkProfilesMapEntries,
  getProfilesSelectionMap,
  getSocialNetworkProfilesMap,
  getSocialNetworkProfilesMapEntries,
  getSocialProfileGroupsSelectionMap,
} from './channelLists';

const channel = (id: string, fields: Partial<SocialProfile> = {}): SocialProfile => ({
  id,
  name: id,
  network: 'facebook',
  type: 'fb_page',
  isValid: true,
  ...fields,
});
const shop = channel('shop');
const support = channel('support');
const lapsed = channel('lapsed', { isValid: false });
const clips = channel('clips', { network: 'youtube', type: 'yt_channel' });
const all = [shop, support, lapsed, clips];
const group: ProfileGroup = { id: 'g', name: 'Launch', channels: ['support', 'clips'] };

it.each([
  ['nothing chosen', all, [], true, 'unchecked'],
  ['some chosen', all, ['shop'], true, 'indeterminate'],
  ['a lapsed channel need not be chosen', all, ['shop', 'support', 'clips'], true, 'checked'],
  ['unless all count', all, ['shop', 'support', 'clips'], false, 'indeterminate'],
  ['only lapsed channels', [lapsed], ['lapsed'], true, 'unchecked'],
])('shows the tick of a list: %s', (_why, channels, values, onlyValid, status) => {
  expect(getProfilesSelectionMap(channels, values, 'id', onlyValid)).toBe(status);
});

it('finds channels by network and by name', () => {
  const entries = getSocialNetworkProfilesMapEntries(getSocialNetworkProfilesMap(all));
  expect(entries).toHaveLength(10);
  expect(filterSocialNetworkProfilesMapEntries(entries, ' Face ')).toEqual([
    { socialNetwork: 'facebook', profiles: [shop, support, lapsed] },
  ]);
  expect(filterSocialNetworkProfilesMapEntries(entries, 'clip')).toEqual([
    { socialNetwork: 'youtube', profiles: [clips] },
  ]);
  expect(getSocialProfileGroupsSelectionMap([group], all, ['clips'])).toEqual({ g: 'indeterminate' });
});
