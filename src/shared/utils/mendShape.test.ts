import { mendShape } from './mendShape';

it.each([
  ['an object that numbers the items', { 0: 'a', 1: 'b' }, ['a', 'b']],
  ['one from which some were taken', { 2: 'a', 11: 'b' }, ['a', 'b']],
  ['an empty object', {}, []],
  ['empty places', [null, 'a', null], ['a']],
  ['one list inside another', { 0: null, 1: { medias: { 4: 'b' } } }, [{ medias: ['b'] }]],
])('where a list belongs, reads %s', (_what, attachments, expected) => {
  expect(mendShape({ id: 'a', content: { attachments } })).toEqual({
    id: 'a',
    content: { attachments: expected },
  });
  expect(mendShape([{ attachments }])).toEqual([{ attachments: expected }]);
});

it('reads an empty record as nothing where a text, a number, yes or no, or a record with an id belongs', () => {
  const answer = {
    title: {},
    path: {},
    restrictMobileAccess: {},
    counts: { total: {} },
    lastMessage: { id: 'b', isHidden: {}, createdBy: {} },
  };
  expect(mendShape(answer)).toEqual({
    title: null,
    path: null,
    restrictMobileAccess: null,
    counts: { total: null },
    lastMessage: { id: 'b', isHidden: null, createdBy: null },
  });
});

it.each([
  ['values by short ids', { customFields: { 12: 'x', 40: 'y' } }],
  ['counts by folder', { data: { 12: 3, 40: 5 } }],
  [
    'a map that is called like a list',
    { channels: { 12: 3 }, tags: { 7: ['a'] }, options: {}, links: { 4: 'b' } },
  ],
  ['permissions by channel', { data: { 12: ['POST_CREATE'], 13: [] } }],
  ['figures by hour', { byHour: { 9: 3, 17: 8 }, series: [1, null, 3], days: [null, null] }],
  [
    'rows with empty cells',
    {
      rows: [
        ['Tea', null, '12 EUR'],
        ['Cups', 'May', null],
      ],
    },
  ],
  ['options that are set, but empty', { content: { pinterestOptions: {} }, insights: {}, settings: {} }],
  ['nulls', { parent: null, expireAt: null, spaceIds: null, assignedTo: null, title: null, data: null }],
  ['a count that a network does not know', { insights: { likes: 5, reactions: null } }],
  ['a record named like its list', { stories: { stories: [{ media: null }] } }],
])('leaves %s as they were sent', (_what, answer) => {
  const sent = JSON.stringify(answer);
  expect(mendShape(answer)).toBe(answer);
  expect(JSON.stringify(answer)).toBe(sent);
});
