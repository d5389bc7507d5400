import { withoutNulls } from './withoutNulls';

it('leaves what is null to the defaults, and clears with it what an earlier record held', () => {
  const answer = withoutNulls({
    id: 'a',
    participants: null,
    lastMessage: { content: null, taggings: [null, { id: 't' }] },
    days: { reach: [1, null, 3] },
    insights: { likes: 5, videoViews: null },
    spaceIds: null,
  });
  const { participants = [], lastMessage, days, insights, spaceIds } = answer;
  expect([participants, lastMessage.taggings, days.reach, insights, spaceIds]).toEqual([
    [],
    [{ id: 't' }],
    [1, null, 3],
    { likes: 5, videoViews: null },
    null,
  ]);
  expect({ ...{ participants: ['Ann'] }, ...answer }.participants).toBeUndefined();
});
