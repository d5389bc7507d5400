import { createEntityAdapter, type EntityMap, entityOf } from './entityAdapter';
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

it('joins the same whether or not it knows which records were replaced', () => {
  const adapter = createEntityAdapter<Conversation>({ selectId: ({ id }) => id, sortComparer: false });
  const texts = createEntityAdapter<Message>({ selectId: ({ id }) => id, sortComparer: false });
  const createSelector = () =>
    createJoinedEntities(
      (root) => (root as unknown as State).conversations,
      (root) => (root as unknown as State).messages,
      ({ messages }) => messages,
      ({ id, messages }, all) => ({ id, texts: messages.map((message) => entityOf(all, message)?.text) }),
    );
  const select = createSelector();
  const ids = ['a', 'b', 'c', 'd'];
  let conversations = adapter.addMany(
    ids.map((id) => ({ id, messages: [id] })),
    adapter.getInitialState(),
  );
  let messages = texts.addMany(
    ids.map((id) => ({ id, text: id })),
    texts.getInitialState(),
  );
  const check = () => {
    const state = { conversations: conversations.entities, messages: messages.entities };
    const root = state as unknown as RootState;
    expect(select(root)).toEqual(createSelector()(root));
  };
  check();
  conversations = adapter.updateOne({ id: 'b', changes: { messages: ['c', 'd'] } }, conversations);
  check();
  messages = texts.updateOne({ id: 'd', changes: { text: 'new' } }, messages);
  conversations = adapter.updateOne({ id: 'a', changes: { messages: [] } }, conversations);
  check();
  conversations = adapter.updateOne({ id: 'a', changes: { messages: ['b'] } }, conversations);
  conversations = adapter.removeOne('c', conversations);
  check();
  conversations = adapter.updateOne({ id: 'd', changes: { messages: [] } }, conversations);
  conversations = adapter.updateOne({ id: 'b', changes: { messages: [] } }, conversations);
  check();
});
