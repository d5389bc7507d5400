import { CollisionType } from '@/shared/constants/EngageConstants';
import { associatedMessagesActions } from '@/store/engage/associatedMessages/actions';
import { associatedMessagesSelectors } from '@/store/engage/associatedMessages/slice';
import { conversationMessagesSelectors } from '@/store/engage/conversationMessages/slice';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { inboxCollisionsSelectors } from '@/store/engage/inboxCollisions/slice';
import { inboxConversationsActions } from '@/store/engage/inboxConversations/actions';
import { inboxConversationsSelectors } from '@/store/engage/inboxConversations/slice';
import { atInbox } from './inbox';
import { type Live, startLive } from './live';

const AIKO = 'aiko@hoshino.example';
const EMMA = 'emma@hoshino.example';

jest.setTimeout(60_000);

let live: Live;
beforeEach(async () => {
  live = await startLive();
});
afterEach(() => live.end());

it('holds what the service holds while a colleague and the member work on the same conversations', async () => {
  const aiko = live.signIn(AIKO);
  await aiko.enter('space_world');
  const inbox = atInbox(live, AIKO, aiko);
  await inbox.open();
  inbox.dispatch(inboxConversationsActions.fetchItems(inbox.spaceId()));
  await live.settle();
  await inbox.compare();
  expect(inbox.read(inboxConversationsSelectors.visible)).toHaveLength(100);

  const [closed, answered, assigned, priority, open] = inbox
    .read(inboxConversationsSelectors.visible)
    .map(({ id }) => id);
  inbox.openConversation(open!);
  await live.settle();
  const kenji = (request: string, body: object) => live.control.act(EMMA, request, body);
  const emma = live.control.join(EMMA, 'presence-s_space_world');
  emma.say('client-collision-update', { conversationId: open, collisionType: CollisionType.Reply });
  inbox.dispatch(
    conversationsActions.simplePatch({ id: closed!, params: { isPriority: true } }),
    conversationsActions.simplePatch({ id: priority!, params: { isPriority: true } }),
    conversationsActions.simplePatch({ id: answered!, params: { state: 'CLOSE' } }),
  );
  await Promise.all([
    kenji(`PATCH /v1/conversations/${closed}`, { state: 'CLOSE', format: 'detailed' }),
    kenji(`PATCH /v1/conversations/${assigned}`, { assignedTo: 'emma', format: 'detailed' }),
  ]);
  live.control.eventFault({ event: 'messageUpdated', fate: 'lost', times: 1 });
  live.control.takeBack(
    inbox.read(conversationMessagesSelectors.conversationAssociatedMessages(open!))[0]!.id,
  );
  live.control.write(open!, { text: 'Are you still there?' });
  live.control.arrive({ spaceId: 'space_world', text: 'Do you ship to Norway?' });
  await live.settle();
  expect(inbox.read(inboxCollisionsSelectors.itemsByConversation(open!))).toMatchObject([
    { id: 'emma', collisionType: CollisionType.Reply, active: true },
  ]);
  await live.pass(10_000);
  expect(inbox.read(inboxConversationsSelectors.pendingCount)).toBe(1);
  inbox.dispatch(inboxConversationsActions.clearPendingIds());
  inbox.countAnew();
  await live.settle();
  await inbox.compare(open);
  inbox.expectCalm();
});

it('shows the last word on a message, although the answer to the first comes after it', async () => {
  const aiko = live.signIn(AIKO);
  await aiko.enter('space_world');
  const inbox = atInbox(live, AIKO, aiko);
  await inbox.open();
  const open = inbox.read(inboxConversationsSelectors.visible)[0]!.id;
  inbox.openConversation(open);
  await live.settle();
  const [{ id } = { id: '' }] = inbox.read(
    conversationMessagesSelectors.conversationAssociatedMessages(open),
  );
  live.control.fault({ request: `PUT /v1/messages/${id}`, wait: 3_000, isCarriedOut: true, times: 1 });
  inbox.dispatch(associatedMessagesActions.updateSentiment({ id, sentiment: 'POSITIVE' }));
  await live.settle();
  await live.control.act(EMMA, `PUT /v1/messages/${id}`, { enrichments: { sentiment: 'NEGATIVE' } });
  await live.pass(5_000);
  expect(inbox.read(associatedMessagesSelectors.itemById(id))?.enrichments?.sentiment).toBe('NEGATIVE');
});

it('lets go of rows that left the folder, and of one that was closed without a word', async () => {
  const inbox = atInbox(live, AIKO, live.signIn(AIKO));
  await inbox.enter('space_world');
  await inbox.open();
  inbox.chooseFolder('inbox_orders');
  await live.settle();
  inbox.lookBack();
  const shown = () => inbox.read(inboxConversationsSelectors.visible).map(({ id }) => id);
  const [moved, closed, ...others] = shown();
  inbox.dispatch(conversationsActions.simplePatch({ id: moved!, params: { engageInboxId: 'inbox_social' } }));
  await live.settle();
  expect(shown()).toEqual([closed, ...others]);

  live.control.eventFault({ event: 'engageConversationUpdated', fate: 'lost', times: 1 });
  await live.control.act(EMMA, `PATCH /v1/conversations/${closed}`, { state: 'CLOSE', format: 'detailed' });
  await live.pass(60_000);
  expect(shown()).toEqual(others);
  inbox.countAnew();
  await live.settle();
  await inbox.compare();

  inbox.chooseFolder('priority');
  await live.settle();
  const [usual, ...urgent] = shown();
  inbox.dispatch(conversationsActions.simplePatch({ id: usual!, params: { isPriority: false } }));
  await live.settle();
  expect(shown()).toEqual(urgent);
});
