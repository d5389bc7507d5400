import { SocialProfileApiService, SpaceMemberApiService, SpaceUserGroupApiService } from './spaceServices';
import { recordRequests } from './testing/recordRequests';

const page = (length: number, first = 0) => ({
  data: Array.from({ length }, (_, index) => ({ user: { id: first + index } })),
});

it.each([
  ['a short page is the last', [page(100), page(100, 100), page(3, 200)], 203, [0, 100, 200]],
  ['a full last page costs one more request', [page(100), page(0)], 100, [0, 100]],
  ['an organization without members', [page(0)], 0, [0]],
])('reads all members: %s', async (_why, answers, count, offsets) => {
  const { sent, result } = await recordRequests(
    SpaceMemberApiService,
    (service) => service.getOrgMembers('o1', false),
    answers,
  );
  expect(result.map(({ user }) => user.id)).toEqual(Array.from({ length: count }, (_, index) => index));
  expect(sent.map(({ query }) => query)).toEqual(
    offsets.map((offset) => ({ format: 'detailed', includeGuests: false, limit: 100, offset })),
  );
});

it('names things as each endpoint wants them', async () => {
  const store = await recordRequests(SocialProfileApiService, (s) => s.addChannel('s1', 'playstore', {}));
  const update = await recordRequests(SocialProfileApiService, (s) => s.update({ id: 'c1', name: 'n' }));
  const group = await recordRequests(SpaceUserGroupApiService, (s) => s.create('o1', { name: 'n' }));
  expect(store.sent[0].line).toBe('POST /v1/spaces/s1/google_playstore_credentials');
  expect(update.sent).toEqual([
    { line: 'PUT /v1/channels/c1?format=detailed', body: { id: 'c1', name: 'n' } },
  ]);
  expect(group.sent).toEqual([
    { line: 'POST /v1/organizations/o1/user_groups', body: { name: 'n', format: 'detailed' } },
  ]);
});
