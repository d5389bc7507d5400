import { snapshotOf } from './snapshotOf';

it('keeps what it was given, and says by identity what has changed', () => {
  const value = { text: 'a', link: { url: 'x', medias: [{ id: 'm1' }, null] }, watchers: ['u1'] };
  const first = snapshotOf(value);
  value.link.url = 'y';
  const second = snapshotOf(value, first);
  expect(first.link.url).toBe('x');
  expect(second).toEqual(value);
  expect(second.watchers).toBe(first.watchers);
  expect(second.link.medias).toBe(first.link.medias);
  expect(snapshotOf(value, second)).toBe(second);
});

it.each([
  ['a shorter list', [1], [1, 2]],
  ['a list in place of a record', [], {}],
  ['a field without value in place of none', { a: undefined }, {}],
  ['one field for another', { a: undefined }, { b: undefined }],
])('%s is a change', (_what, value, before) => {
  const snapshot = snapshotOf<unknown>(value, before);
  expect(snapshot).not.toBe(before);
  expect(snapshot).toStrictEqual(value);
});
