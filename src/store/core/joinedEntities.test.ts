import { type EntityMap, entityOf } from './entityAdapter';
import { createJoinedEntities } from './joinedEntities';
import type { RootState } from './rootState';

type Message = { id: string; text: string };
type Conversation = { id: string; messages: string[] };
type State = { conversations: EntityMap<Conversation>; messages: EntityMap<Message> };

it('joins anew only what a changed record touches, and gives the same map when that is nothing', () => {
  const select = createJoinedEntities(
    (root) => (root as unknown as State).conversations,
    (root) => (root as unknown as State).messages,
    ({ messages }) => messages,
    ({ id, messages }, all) => ({ id, texts: messages.map((message) => entityOf(all, message)?.text) }),
  );
  const read = (state: State) => select(state as unknown as RootState);
  const conversations = { a: { id: 'a', messages: ['1', '2'] }, b: { id: 'b', messages: ['3'] } };
  const one = { id: '1', text: 'Hello' };

  const first = read({ conversations, messages: { '1': one } });
  expect(first.a.texts).toEqual(['Hello', undefined]);
  const three = { id: '3', text: 'Hi' };
  const arrived = read({ conversations, messages: { '1': one, '3': three } });
  expect(arrived.a).toBe(first.a);
  expect(arrived.b.texts).toEqual(['Hi']);
  const other = { id: '4', text: 'Elsewhere' };
  expect(read({ conversations, messages: { '1': one, '3': three, '4': other } })).toBe(arrived);
  const { b: _left, ...rest } = conversations;
  expect(Object.keys(read({ conversations: rest as never, messages: {} }))).toEqual(['a']);
});
