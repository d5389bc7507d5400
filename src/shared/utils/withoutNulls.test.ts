import { withoutNulls } from './withoutNulls';

it('leaves what is null to the defaults, and clears with it what an earlier record held', () => {
  const answer = withoutNulls({
    id: 'a',
    participants: null,
    lastMessage: { content: null, taggings: [null, { id: 't' }] },
    insights: { reach: [1, null, 3] },
    spaceIds: null,
  });
  const { participants = [], lastMessage, insights, spaceIds } = answer;
  expect([participants, lastMessage.taggings, insights.reach, spaceIds]).toEqual([
    [],
    [{ id: 't' }],
    [1, null, 3],
    null,
  ]);
  expect({ ...{ participants: ['Ann'] }, ...answer }.participants).toBeUndefined();
});
