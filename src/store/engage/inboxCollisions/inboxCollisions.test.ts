import { CollisionType } from '@/shared/constants/EngageConstants';
import { spaceEntityActions } from '@/store/core/contextActions';
import { epicBindings } from '@/store/root/rootEpic';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { inboxConversationsActions } from '../inboxConversations/actions';
import { inboxCollisionsActions } from './actions';
import { inboxCollisionsSelectors } from './slice';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const { Note, Reply, View } = CollisionType;
const { addCollision, deactivateCollision, pushCollision, syncCancel, syncInit } = inboxCollisionsActions;

const start = () => {
  const workspace = createTestWorkspace(epicBindings);
  workspace.dispatch(spaceEntityActions.setCurrentItemId('s'), syncInit());
  return {
    ...workspace,
    signal: (userId: string | undefined, conversationId: unknown, collisionType: unknown) =>
      workspace.emit('space s', 'client-collision-update', { conversationId, collisionType }, userId),
    seen: () =>
      workspace
        .read(inboxCollisionsSelectors.all)
        .map(({ id, conversationId, active }) => `${id} ${conversationId} ${active ? 'now' : 'before'}`),
  };
};

it('follows where a colleague is, from the first signal until long after the last one', () => {
  const { seen, signal } = start();
  signal('kenji', 'a', View);
  jest.advanceTimersByTime(10_000);
  signal('kenji', 'b', Reply);
  jest.advanceTimersByTime(19_999);
  expect(seen()).toEqual(['kenji b now']);
  jest.advanceTimersByTime(1);
  expect(seen()).toEqual(['kenji b before']);
  jest.advanceTimersByTime(300_000);
  expect(seen()).toEqual([]);
});

it('nobody types since yesterday: after a sleep in which no timer ran, a colleague is not there any more', () => {
  const { comeBack, seen, signal } = start();
  signal('kenji', 'a', Reply);
  jest.setSystemTime(Date.now() + 60_000);
  comeBack();
  expect(seen()).toEqual(['kenji a before']);
  jest.setSystemTime(Date.now() + 8 * 3_600_000);
  comeBack();
  expect(seen()).toEqual([]);
});

it.each([
  ['without a sender', undefined, 'a', View],
  ['without a conversation', 'kenji', { id: 'a' }, View],
  ['of an unknown kind', 'kenji', 'a', 3],
  ['of a kind spelt out', 'kenji', 'a', 'View'],
])('ignores a signal %s', (_what, userId, conversationId, type) => {
  const { seen, signal } = start();
  signal('kenji', 'held', View);
  signal(userId, conversationId, type);
  expect(seen()).toEqual(['kenji held now']);
  jest.advanceTimersByTime(20_000);
  expect(seen()).toEqual(['kenji held before']);
});

it.each([
  ['a stop', syncCancel()],
  ['the stop of the inbox', inboxConversationsActions.syncCancel('s')],
  ['another space', spaceEntityActions.setCurrentItemId('other')],
])('hears nothing after %s, also of what is under way', (_what, ending) => {
  const { actions, dispatch, signal } = start();
  signal('kenji', 'a', View);
  dispatch(ending);
  const count = actions.length;
  signal('kenji', 'b', View);
  jest.advanceTimersByTime(400_000);
  expect(actions.slice(count).filter(({ type }) => type.startsWith('@inboxCollisions'))).toEqual([]);
});

it('tells the others which conversation was opened last, and each thing that is typed', () => {
  const { actions, dispatch } = start();
  for (const id of ['a', 'b']) dispatch(inboxConversationsActions.setCurrentItemId(id));
  dispatch(pushCollision({ conversationId: 'b', collisionType: Note }));
  jest.advanceTimersByTime(300);
  dispatch(inboxConversationsActions.setCurrentItemId());
  jest.advanceTimersByTime(300);
  const told = actions.filter(({ type }) => type === '@pusher/triggerEvent');
  expect(told.map(({ payload }) => JSON.parse(payload.data))).toEqual([
    { conversationId: 'b', collisionType: Note },
    { conversationId: 'b', collisionType: View },
  ]);
});

it('names whoever is there now first, and of those whoever writes', () => {
  const { dispatch, read } = start();
  const add = (userId: string, collisionType: CollisionType) =>
    dispatch(addCollision({ userId, collisionType, conversationId: 'a' }));
  add('looks', View);
  add('notes', Note);
  add('answered', Reply);
  dispatch(deactivateCollision({ userId: 'answered', conversationId: 'a' }));
  expect(read(inboxCollisionsSelectors.itemsByConversation('a')).map(({ id }) => id)).toEqual([
    'notes',
    'looks',
    'answered',
  ]);
});
