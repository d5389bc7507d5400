import { ApiError } from '@/api/http/ApiError';
import { spaceEntityActions } from '@/store/core/contextActions';
import { epicBindings } from '@/store/root/rootEpic';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { contactConversationsActions } from '../contactConversations/actions';
import { contactConversationsSelectors } from '../contactConversations/slice';
import { contactsActions } from './actions';
import { contactsSelectors } from './slice';

const READ = 'ContactApiService.fetchContact';
const { banUser, fetchItem, setCurrentItemId, updateItem, upsertOne } = contactsActions;

const start = () => {
  const workspace = createTestWorkspace(epicBindings);
  return { ...workspace, one: () => workspace.read(contactsSelectors.itemById('a')) };
};

it('shows what the member has saved, although an older answer comes after it', () => {
  const { answer, dispatch, one, sentCount } = start();
  dispatch(upsertOne({ id: 'a', name: 'Old', phone: '1' }), fetchItem('a'));
  dispatch(updateItem({ id: 'a', updates: { name: 'New' } }));
  answer('ContactApiService.updateContact', { id: 'a', name: 'New' });
  expect(one()).toEqual({ id: 'a', name: 'New' });
  expect(sentCount(READ)).toBe(2);
  answer(READ, { id: 'a', name: 'New' });
  expect(one()?.name).toBe('New');
});

it('shows the last of two changes, although the answer to the first comes after it', () => {
  const { answer, dispatch, one } = start();
  const save = (name: string) => updateItem({ id: 'a', updates: { name } });
  dispatch(upsertOne({ id: 'a' }), save('First'), save('Second'));
  answer('ContactApiService.updateContact', { id: 'a', name: 'Second' });
  answer('ContactApiService.updateContact', { id: 'a', name: 'First' });
  answer(READ, { id: 'a', name: 'Second' });
  expect(one()?.name).toBe('Second');
});

it.each([
  ['replaces the link to the channel', 'x', { channelId: 'c', externalId: 'x' }, true],
  ['takes an answer that leaves the channel out', 'x', { externalId: 'x' }, true],
  [
    'changes nothing for an account that is not the contact’s',
    'y',
    { channelId: 'c', externalId: 'y' },
    undefined,
  ],
  ['fails with an answer about another channel', 'x', { channelId: 'other', externalId: 'x' }, undefined],
  ['takes an answer that does not say which link it is', 'x', {}, true],
])('a ban %s', (_what, externalId, told, isBanned) => {
  const { answer, dispatch, one } = start();
  dispatch(
    upsertOne({
      id: 'a',
      profiles: [{ externalId: 'x', channelAssociations: [{ id: 'link', externalId: 'x' } as never] }],
    }),
    banUser({ contactId: 'a', channelId: 'c', externalId, isBanned: true }),
  );
  answer('ContactApiService.banUser', { ...told, id: 'link', isBanned: true });
  expect(one()?.profiles?.[0]?.channelAssociations?.[0]?.isBanned).toBe(isBanned);
});

it('forgets a contact that is gone, and keeps it through other failures and a change of space', () => {
  const { dispatch, one, read, refuse } = start();
  dispatch(upsertOne({ id: 'a' }), setCurrentItemId('a'), fetchItem('a'));
  refuse(READ, new ApiError({ status: 500 }));
  expect(read(contactsSelectors.currentItem)).toEqual({ id: 'a' });
  dispatch(fetchItem('a'));
  refuse(READ, new ApiError({ status: 404 }));
  expect([one(), read(contactsSelectors.currentItemId)]).toEqual([undefined, undefined]);
  dispatch(upsertOne({ id: 'a' }), setCurrentItemId('a'), spaceEntityActions.setCurrentItemId('s'));
  expect([one(), read(contactsSelectors.currentItemId)]).toEqual([{ id: 'a' }, undefined]);
});

it('takes an empty answer for a failure, so that nobody waits for ever', () => {
  const { actions, answer, dispatch, one } = start();
  const read = fetchItem('a');
  dispatch(upsertOne({ id: 'a' }), read);
  answer(READ, undefined);
  expect(actions.at(-1)).toMatchObject({ type: '@contacts/fetchItem/fail', meta: read });
  expect(one()).toEqual({ id: 'a' });
});

it('lists the conversations with a contact in the service’s order', () => {
  const { answer, dispatch, read } = start();
  dispatch(contactConversationsActions.fetchItem('a'));
  answer('ContactApiService.fetchConversations', [{ id: '2', lastMessage: { id: 'm' } }, { id: '1' }]);
  const list = read(contactConversationsSelectors.contactConversations('a'));
  expect(list.map(({ id, lastMessage }) => [id, lastMessage?.id])).toEqual([
    ['2', 'm'],
    ['1', undefined],
  ]);
});
