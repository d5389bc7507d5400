import { mendShape } from './mendShape';

it.each([
  ['null', null, undefined],
  ['an empty object', {}, undefined],
  ['an object that numbers the items', { 0: 'a', 1: 'b' }, ['a', 'b']],
  ['one from which some were taken', { 2: 'a', 11: 'b' }, ['a', 'b']],
  ['empty places', [null, 'a', null], ['a']],
  ['both', { 0: null, 1: { tags: { 4: 'b' } } }, [{ tags: ['b'] }]],
  ['a series of numbers with a gap', [1, null, 3], [1, null, 3]],
])('where a list belongs, reads %s', (_what, list, expected) => {
  expect(mendShape({ id: 'a', content: { list } })).toEqual({ id: 'a', content: { list: expected } });
  expect(mendShape([{ list }])).toEqual([{ list: expected }]);
});

it.each([
  ['a null for every space', { spaceIds: null }],
  ['counts that a network does not know', { insights: { likes: 5, videoViews: null } }],
  ['an answer without an entry', { data: {} }],
  ['a title that was taken away', { linkSettings: { title: '' } }],
  ['values by id', { customFields: { 'f-1': 'a', 66094372118: 'b' } }],
])('leaves %s as they are', (_what, answer) => {
  expect(mendShape(structuredClone(answer))).toEqual(answer);
});

it.each([
  ['an answer that holds nothing', { data: null }, { data: undefined }],
  ['no space', { spaceIds: {} }, { spaceIds: undefined }],
])('reads %s', (_what, answer, expected) => {
  expect(mendShape(answer)).toStrictEqual(expected);
});

it('clears with a null what an earlier record held', () => {
  const answer: { participants?: unknown } = mendShape({ participants: null });
  expect({ ...{ participants: ['Ann'] }, ...answer }.participants).toBeUndefined();
});
