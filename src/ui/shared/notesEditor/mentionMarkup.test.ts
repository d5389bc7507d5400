import type { Member } from '@/shared/records/member';
import { mentionToNote, notesToMention } from './mentionMarkup';

const user = (id: string, name: string) => ({ user: { id, name } }) as Member;
const group = (id: string, name: string) => ({ id, name });

describe('the two forms of a mention', () => {
  it.each([
    ['the same person twice', '{u1} and {u1}', '{@}[Ann](u1) and {@}[Ann](u1)'],
    ['a group', 'for {g1}', 'for {@}[Team $& "A"](g1)'],
    ['a user before a group of the same id', '{both}', '{@}[Bo](both)'],
    ['an unknown id and other braces', '{u9} {} {a b}', '{u9} {} {a b}'],
    ['a name that would end the markup', '{u2}', '{@}[A]\u200b(b](u2)'],
    ['a name with a line break', '{u3}', '{@}[Two Lines](u3)'],
    ['a name that looks like a stored mention', '{u4}', '{@}[{u1}](u4)'],
    ['an open brace before a mention', '{ {u1}', '{ {@}[Ann](u1)'],
    ['somebody without a name', '{u5}', '{@}[u5](u5)'],
    ['nothing', '', ''],
  ])('%s goes there and back', (_why, stored, input) => {
    const candidates = {
      users: [
        user('u1', 'Ann'),
        user('u2', 'A](b'),
        user('u3', 'Two\r\nLines'),
        user('u4', '{u1}'),
        user('u5', ''),
        user('both', 'Bo'),
      ],
      groups: [group('g1', 'Team $& "A"'), group('both', 'Both')],
    };
    expect(notesToMention(stored, candidates)).toBe(input);
    expect(mentionToNote(input)).toBe(stored);
  });
});
