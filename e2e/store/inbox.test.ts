/*
 * Runs the real inbox store against the simulated service and checks that both agree while
 * colleagues, customers and the member act at once. Actions go in through `inbox.dispatch`, the
 * others act through `live.control`, and selectors read the result after `live.settle` or after
 * time passed with `live.pass`. Lost events, slow or failing requests and broken connections are
 * arranged before the act they should hit, so the store has to notice the difference by itself.
 * The tests on long lists also count the requests that this costs.
 */
import { CollisionType } from '@/shared/constants/EngageConstants';
import type { InboxConversationsQuery } from '@/shared/records/conversation';
import { associatedMessagesActions } from '@/store/engage/associatedMessages/actions';
import { associatedMessagesSelectors } from '@/store/engage/associatedMessages/slice';
import { conversationMessagesActions } from '@/store/engage/conversationMessages/actions';
import { conversationMessagesSelectors } from '@/store/engage/conversationMessages/slice';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { inboxCollisionsSelectors } from '@/store/engage/inboxCollisions/slice';
import { inboxConversationsActions } from '@/store/engage/inboxConversations/actions';
import { inboxConversationsSelectors } from '@/store/engage/inboxConversations/slice';
import { LONG_THREAD } from '../../service/world/longThread';
import { atInbox } from './inbox';
import { type Live, startLive } from './live';

const AIKO = 'aiko@hoshino.example';
const EMMA = 'emma@hoshino.example';

// One test loads more than 1,900 rows step by step, which can exceed the 5 seconds that jest
// allows by default.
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
  // Compared before anybody changes anything, so a difference found at the end comes from the work
  // in between.
  await inbox.compare();
  expect(inbox.read(inboxConversationsSelectors.visible)).toHaveLength(100);

  // Five different rows, one for each kind of change, except that `closed` is touched by both
  // sides.
  const [closed, answered, assigned, priority, open] = inbox
    .read(inboxConversationsSelectors.visible)
    .map(({ id }) => id);
  inbox.openConversation(open!);
  await live.settle();
  // Goes straight to the service in EMMA's name, so the member's store learns of it from outside.
  const kenji = (request: string, body: object) => live.control.act(EMMA, request, body);
  const emma = live.control.join(EMMA, 'presence-s_space_world');
  emma.say('client-collision-update', { conversationId: open, collisionType: CollisionType.Reply });
  // Not awaited: the member marks `closed` as a priority while the colleague closes it, and
  // neither change may undo the other.
  inbox.dispatch(
    conversationsActions.simplePatch({ id: closed!, params: { isPriority: true } }),
    conversationsActions.simplePatch({ id: priority!, params: { isPriority: true } }),
    conversationsActions.simplePatch({ id: answered!, params: { state: 'CLOSE' } }),
  );
  await Promise.all([
    kenji(`PATCH /v1/conversations/${closed}`, { state: 'CLOSE', format: 'detailed' }),
    kenji(`PATCH /v1/conversations/${assigned}`, { assignedTo: 'emma', format: 'detailed' }),
  ]);
  // Set before the message is taken back, so the one event that would tell of it is lost. The 10
  // seconds further down give the store time to notice without it.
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
  // Two messages came in, one to the open conversation and one that began another, but a single
  // row is waiting to be shown.
  expect(inbox.read(inboxConversationsSelectors.pendingCount)).toBe(1);
  // Lets the waiting row into the list, so the comparison below covers it as well.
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
  // The service takes the first value at once and answers 3 seconds later. By then the colleague's
  // value is in place, so the late answer carries the older one and must not win; the 5 seconds
  // passed below include its arrival.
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
  // The row no longer belongs to the chosen folder, so it has to leave the list while the others
  // keep their order.
  inbox.dispatch(conversationsActions.simplePatch({ id: moved!, params: { engageInboxId: 'inbox_social' } }));
  await live.settle();
  expect(shown()).toEqual([closed, ...others]);

  // The closing goes unannounced. The minute that passes next is the store's chance to find out by
  // itself that the row is gone.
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
  // In this folder the priority itself decides who belongs, so taking it away removes the row.
  inbox.dispatch(conversationsActions.simplePatch({ id: usual!, params: { isPriority: false } }));
  await live.settle();
  expect(shown()).toEqual(urgent);
});

describe('an open conversation', () => {
  const start = async () => {
    const inbox = atInbox(live, AIKO, live.signIn(AIKO));
    await inbox.enter('space_world');
    await inbox.open();
    const thread = (id: string) =>
      inbox.read(conversationMessagesSelectors.conversationAssociatedMessages(id));
    return { inbox, thread };
  };

  it.each(['DESC', 'ASC'] as const)(
    'gets a message whose page was lost, and counts as read only then (%s)',
    async (sortDir) => {
      const { inbox, thread } = await start();
      const { id } = inbox.read(inboxConversationsSelectors.visible)[0]!;
      // Asks the service, not the store, since what matters is whether the member counts there as
      // having read the conversation.
      const isRead = () => live.world.conversations.get(id)!.readBy.has('aiko');
      // The thread has its newest message first.
      const newest = () => thread(id)[0]?.content?.text;
      inbox.dispatch(inboxConversationsActions.updateQuery({ sortDir }));
      inbox.lookBack();
      inbox.openConversation(id);
      await live.settle();
      expect(isRead()).toBe(true);

      // Two failures in a row: the message is known to the service but cannot be fetched. Counting
      // it as read now would hide it from a member who has not seen it.
      live.control.fault({
        request: `POST /v1/conversations/${id}/associated_messages`,
        status: 500,
        times: 2,
      });
      live.control.write(id, { text: 'Please cancel it!' });
      await live.settle();
      expect([newest() === 'Please cancel it!', isRead()]).toEqual([false, false]);
      // After 7 seconds the store has tried again and succeeded, and both values change together.
      await live.pass(7_000);
      expect([newest(), isRead()]).toEqual(['Please cancel it!', true]);
    },
  );

  it('shows nothing more of a message that was purged while nobody could tell', async () => {
    const { inbox, thread } = await start();
    // Tells two cases apart: undefined when the message is not in the loaded thread, an empty text
    // when it is there without its words.
    const textOf = (messageId: string) => {
      const message = thread(LONG_THREAD).find(({ id }) => id === messageId);
      return message && (message.content?.text ?? '');
    };
    const readOlder = async () => {
      inbox.dispatch(conversationMessagesActions.fetchItems({ id: LONG_THREAD, cursorType: 'after' }));
      await live.settle();
    };
    const purge = (messageId: string) => {
      const deletedBy = {
        isPurgeRequest: true,
        reasonCode: null,
        reasonNote: null,
        deletedBy: { name: 'Emma' },
      };
      // Written into the record itself, so the store has to find out by reading again.
      Object.assign(live.world.messages.get(messageId)!, { isDeleted: true, deletedBy });
    };
    inbox.openConversation(LONG_THREAD);
    await live.settle();
    // Loads an older page, and the two messages taken next are the last of the thread. They lie
    // beyond what opening alone brings, as the undefined further down shows.
    await readOlder();
    const [one, other] = thread(LONG_THREAD)
      .slice(-2)
      .map(({ id }) => id) as [string, string];
    // Cut off while the first message is purged. After connecting again the older page has to be
    // read anew too, not just the newest one.
    inbox.client.disconnect();
    purge(one);
    inbox.client.connect();
    await live.settle();
    // The second message still has its words here, which the rest of the test relies on.
    expect([textOf(one), textOf(other)]).toEqual(['', expect.stringMatching(/./)]);

    inbox.closeConversation(LONG_THREAD);
    // Purged while the conversation is closed. Reopening must not show the old page from memory,
    // and loading it again has to bring the message without its words.
    purge(other);
    inbox.openConversation(LONG_THREAD);
    await live.settle();
    expect(textOf(other)).toBeUndefined();
    await readOlder();
    expect(textOf(other)).toBe('');
  });
});

describe('a long list', () => {
  const start = async (pages: number, order: Partial<InboxConversationsQuery> = {}) => {
    const inbox = atInbox(live, AIKO, live.signIn(AIKO));
    await inbox.enter('space_world');
    await inbox.open();
    inbox.dispatch(inboxConversationsActions.updateQuery(order));
    inbox.lookBack();
    // Stops at the given number of pages or when the list is complete, whichever comes first; the
    // 50 below is therefore an upper limit.
    for (let page = 0; page < pages && !inbox.read(inboxConversationsSelectors.stateLoaded); page++) {
      inbox.dispatch(inboxConversationsActions.fetchItems(inbox.spaceId()));
      await live.settle();
    }
    const ids = () => inbox.read(inboxConversationsSelectors.visible).map(({ id }) => id);
    const costOf = async (work: () => unknown) => {
      // Takes the number as it is now. The list itself keeps growing, so the difference afterwards
      // is what the work has cost.
      const { length } = live.control.received;
      await work();
      return live.control.received.length - length;
    };
    const patch = (id: string, changes: object) =>
      live.control.act(EMMA, `PATCH /v1/conversations/${id}`, { ...changes, format: 'detailed' });
    return { inbox, ids, costOf, patch };
  };

  it('costs a handful of requests, whatever has changed in it', async () => {
    const { inbox, ids, costOf, patch } = await start(50);
    const all = ids();
    expect(all.length).toBeGreaterThan(1_900);
    // A quiet minute. Reading more than 1,900 rows again page after page would go far beyond this
    // limit.
    expect(await costOf(() => live.pass(60_000))).toBeLessThanOrEqual(8);

    // Two rows far down and far apart, so that finding them takes more than a look at the first
    // page.
    const [closed, forgotten] = [all[1_200]!, all[1_700]!];
    live.control.eventFault({ event: 'engageConversationUpdated', fate: 'lost', times: 1 });
    await patch(closed, { state: 'CLOSE' });
    // This conversation disappears from the service altogether, whereas the other one is merely
    // closed.
    live.control.forget(forgotten);
    expect(await costOf(() => live.pass(60_000))).toBeLessThanOrEqual(18);
    expect(ids()).toEqual(all.filter((id) => id !== closed && id !== forgotten));

    const cost = await costOf(async () => {
      inbox.dispatch(conversationsActions.simplePatch({ id: all[700]!, params: { isPriority: true } }));
      await live.settle();
    });
    expect(cost).toBeLessThanOrEqual(3);

    inbox.lookAway();
    // Three hundred rows in one stretch close while the member looks away. A request for each of
    // them on returning would break the limit of 20.
    const cleared = all.slice(300, 600);
    for (const id of cleared) await patch(id, { state: 'CLOSE' });
    const left = new Set(cleared);
    // The closings above happen before the count begins, so it holds what returning alone has
    // cost.
    const returning = await costOf(async () => {
      inbox.lookBack();
      await live.pass(5_000);
    });
    expect(ids().filter((id) => left.has(id))).toEqual([]);
    expect(returning).toBeLessThanOrEqual(20);
  });

  it.each([{ sortDir: 'ASC' }, { sortBy: 'priority' }] as const)(
    'keeps a row that is changed where it stands (%o)',
    async (order) => {
      const { inbox, ids } = await start(2, order);
      const before = ids();
      // Both changes touch what a list may be sorted by or shown with. Sorting again at once would
      // move rows under the member's eyes, so the order has to stay as it was.
      inbox.dispatch(
        conversationsActions.simplePatch({ id: before[3]!, params: { isPriority: true } }),
        conversationsActions.simplePatch({ id: before[60]!, params: { assignedTo: 'emma' } }),
      );
      await live.pass(5_000);
      expect(ids()).toEqual(before);
    },
  );

  it('never loses sight of a customer who writes while it is read again', async () => {
    const { inbox, ids, patch } = await start(4);
    // Two rows at different depths: one will move because its customer writes, the other has to go
    // because it was closed unannounced.
    const [one, other] = [ids()[70]!, ids()[160]!];
    live.control.eventFault({ event: 'engageConversationUpdated', fate: 'lost', times: 1 });
    await patch(other, { state: 'CLOSE' });
    // Each request takes a second from here on, which stretches the reading over several rounds of
    // the loop.
    live.control.weather = () => ({ request: '*', wait: 1_000 });
    inbox.client.disconnect();
    inbox.client.connect();
    for (let i = 0; i < 30; i++) {
      // The message comes in the third round, while the list is being read. The row may then move
      // to a part that was read already, and must not be taken for one that has left.
      if (i === 2) live.control.write(one, { text: 'Hello?' });
      await live.pass(1_000);
      // Checked after each second, as a row that vanished briefly and returned would go unnoticed
      // at the end.
      expect(ids()).toContain(one);
    }
    expect(ids()).not.toContain(other);
  });
});
