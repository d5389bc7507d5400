import { firstValueFrom, of } from 'rxjs';
import type { ProfileGroup, SocialProfile } from '@/shared/records/profile';
import { createGetBoardProfiles } from './boardChannels';

const channels = [
  { id: 'fb', network: 'facebook' },
  { id: 'x1', network: 'twitter' },
  { id: 'x2', network: 'twitter' },
  { id: 'li', network: 'linkedin' },
] as SocialProfile[];
const groups = [{ id: 'g1', name: 'Shops', channels: ['x1', 'fb', 'gone'] }] as ProfileGroup[];

it.each([
  ['its own channels first, each once', ['x2', 'g1', 'x1'], false, ['x1', 'x2', 'fb']],
  ['only those of X for a thread', ['li', 'g1'], true, ['x1']],
  ['none for a board without sources', undefined, false, []],
])('a board offers %s', async (_what, dataSources, isTwitterOnly, expected) => {
  const projectApi = { get: () => of({ id: 'b', dataSources }) } as never;
  const getBoardProfiles = createGetBoardProfiles(projectApi, channels, groups);
  expect(await firstValueFrom(getBoardProfiles('b', isTwitterOnly))).toEqual(expected);
});
