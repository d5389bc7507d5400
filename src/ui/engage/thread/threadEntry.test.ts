import type { AssociatedMessage } from '@/shared/records/message';
import type { Story } from '@/shared/records/story';
import { isThreadMessage, joinThread } from './threadEntry';

const at = (hour: number) => `2027-01-01T${`${hour}`.padStart(2, '0')}:00:00.000Z`;
const message = (hour: number) => ({ id: `m${hour}`, createdAt: at(hour) }) as AssociatedMessage;
const note = (hour: number) => ({ id: `n${hour}`, type: 'commentAdded', createdAt: at(hour) }) as Story;

it.each([
  ['a whole thread', false, 'm9 n9 n8 m7 n3'],
  ['one whose beginning is still to be read', true, 'm9 n9 n8 m7'],
])('notes stand between the messages of %s', (_which, hasOlder, expected) => {
  const entries = joinThread([message(9), message(7)], [note(3), note(8), note(9)], hasOlder);
  expect(entries.map(({ id }) => id).join(' ')).toBe(expected);
});

it('notes show alone where there is no message', () => {
  expect(joinThread([], [note(3)], true)).toHaveLength(1);
});

it('a message that does not say of which type it is, is still no note', () => {
  expect([message(1), note(1)].map(isThreadMessage)).toEqual([true, false]);
});
