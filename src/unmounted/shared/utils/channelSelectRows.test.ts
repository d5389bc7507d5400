import type { ProfileGroup, SocialProfile } from '@/shared/records/profile';
import {
  filterProfiles,
  getSocialProfileSelectListItems,
  toSearchableSocialProfileItems,
} from './channelSelectRows';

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

it('puts frequently used channels first and finds each once', () => {
  const rows = getSocialProfileSelectListItems(all, [group], ['clips', 'gone', 'g']);
  expect(rows.slice(0, 3).map(({ channelOrGroup }) => channelOrGroup?.id)).toEqual([undefined, 'clips', 'g']);
  expect(rows[1]).toBe(rows.findLast(({ channelOrGroup }) => channelOrGroup?.id === 'clips'));
  expect(filterProfiles('clips', toSearchableSocialProfileItems(rows))).toEqual([rows[1]]);
});
