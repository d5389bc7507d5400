import { EngageConstants } from '@/shared/constants/EngageConstants';
import { associatedMessagesActions } from '@/store/engage/associatedMessages/actions';
import { conversationMessagesActions } from '@/store/engage/conversationMessages/actions';
import { conversationMessagesSelectors } from '@/store/engage/conversationMessages/slice';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { engageFoldersSelectors } from '@/store/engage/engageFolders/slice';
import { inboxConversationsActions } from '@/store/engage/inboxConversations/actions';
import { inboxConversationsSelectors } from '@/store/engage/inboxConversations/slice';
import { Chance } from '../../service/world/chance';
import { type AtInbox, atInbox } from './inbox';
import type { Live } from './live';
import { randomRuns } from './randomRuns';

const STEPS = 30;
const EMMA = 'emma@hoshino.example';
/** Who works at the inbox, and between which spaces. Kenji's belong to two organizations. */
const WORKERS = [
  { mail: 'aiko@hoshino.example', spaceIds: ['space_world', 'space_tokyo'] },
  { mail: 'kenji@hoshino.example', spaceIds: ['space_tokyo', 'space_clinic'] },
];

const FATES = ['lost', 'doubled', 'held', 'overtaken'] as const;

/** Whatever befalls a phone: slow and refused requests, answers in any order, events that never or twice come. */
const storm = (chance: Chance, live: Live) => {
  live.control.weather = () => {
    if (chance.is(0.05)) return { request: '*', status: 500 };
    // Now and then longer than the inbox waits before it asks for what is new.
    const longest = chance.is(0.1) ? 25_000 : 6_000;
    if (chance.is(0.4)) return { request: '*', wait: chance.below(longest), isCarriedOut: chance.is(0.7) };
    return undefined;
  };
};

const calm = async (live: Live) => {
  live.control.weather = undefined;
  live.control.release();
  live.control.releaseEvents();
  await live.pass(26_000);
};

const run = async (seed: number, live: Live) => {
  const chance = new Chance(seed);
  const { mail, spaceIds } = chance.pick(WORKERS);
  let member: AtInbox;
  let openId: string | undefined;

  const enter = async (spaceId: string) => {
    openId = undefined;
    await member.enter(spaceId);
    await member.open();
  };
  const signIn = async () => {
    member = atInbox(live, mail, live.signIn(mail));
    await enter(chance.pick(spaceIds));
  };
  await signIn();

  // Everyone at the same few: that is where answers overtake each other.
  const row = () => {
    const rows = member.read(inboxConversationsSelectors.visible);
    return chance.pick(rows.filter(({ id }) => live.world.conversations.get(id)).slice(0, 3))?.id;
  };
  const change = () =>
    chance.pick([
      { state: 'CLOSE' as const },
      { state: 'OPEN' as const },
      { isPriority: chance.is(0.5) },
      { sentiment: chance.pick(['POSITIVE', 'NEGATIVE']) },
    ]);
  const threadMessage = () =>
    openId &&
    chance.pick(member.read(conversationMessagesSelectors.conversationAssociatedMessages(openId)).slice(0, 2))
      ?.id;
  const query = (changes: Parameters<typeof inboxConversationsActions.updateQuery>[0]) =>
    member.dispatch(
      inboxConversationsActions.updateQuery(changes),
      inboxConversationsActions.syncInit(member.spaceId()),
      inboxConversationsActions.fetchItems(member.spaceId()),
    );
  const quietly = (request: Promise<unknown>) => request.catch(() => {});

  const steps: Record<string, () => unknown> = {
    change: () => {
      const id = row();
      if (id) member.dispatch(conversationsActions.simplePatch({ id, params: change() }));
    },
    changeOpenOne: () =>
      openId && member.dispatch(conversationsActions.simplePatch({ id: openId, params: change() })),
    open: () => {
      if (openId) member.closeConversation(openId);
      openId = row();
      if (openId) member.openConversation(openId);
    },
    reply: () => {
      const channelId = openId && live.world.conversations.get(openId)?.channelId;
      const canAnswer = live.world.channels.some(({ id, isValid }) => isValid && id === channelId);
      if (!openId || !channelId || !canAnswer) return;
      const reply = { channelId, type: 'comment' as const, text: `Answer ${chance.below(1e9)}` };
      member.dispatch(conversationsActions.sendReply({ id: openId, reply }));
      member.dispatch(conversationMessagesActions.fetchItems({ id: openId, cursorType: 'before' }));
    },
    older: () =>
      openId && member.dispatch(conversationMessagesActions.fetchItems({ id: openId, cursorType: 'after' })),
    judge: () => {
      const id = threadMessage();
      const sentiment = chance.pick(['POSITIVE', 'NEGATIVE', 'MIXED'] as const);
      if (id) member.dispatch(associatedMessagesActions.updateSentiment({ id, sentiment }));
    },
    hide: () => {
      const id = threadMessage();
      const action = chance.pick(['HIDE', 'UNHIDE'] as const);
      if (id) member.dispatch(associatedMessagesActions.updateItem({ id, data: { action } }));
    },
    nextPage: () => member.dispatch(inboxConversationsActions.fetchItems(member.spaceId())),
    refresh: () => member.refresh(),
    pullDown: () => {
      member.dispatch(inboxConversationsActions.clear());
      member.dispatch(inboxConversationsActions.fetchItems(member.spaceId()));
    },
    filter: () => query({ state: chance.pick(EngageConstants.CONVERSATION_STATES) }),
    backToOpen: () => query({ state: 'OPEN' }),
    folder: () => {
      const ids = member.read(engageFoldersSelectors.all).map(({ id }) => id);
      const steady = ids.filter((id) => ['all_inbox', 'view_reviews', 'view_messages'].includes(id));
      if (steady.length > 0) member.chooseFolder(chance.pick(steady));
    },
    lookAway: () => member.lookAway(),
    lookBack: () => member.lookBack(),
    tunnel: async () => {
      member.client.disconnect();
      await live.pass(chance.below(5_000));
      const id = row();
      if (id)
        await quietly(
          live.control.act(EMMA, `PATCH /v1/conversations/${id}`, { state: 'CLOSE', format: 'detailed' }),
        );
      member.client.connect();
    },
    showNew: () => member.dispatch(inboxConversationsActions.clearPendingIds()),
    space: () => enter(chance.pick(spaceIds)),
    signOut: async () => {
      if (chance.is(0.7)) return;
      member.leave();
      const { length } = member.actions;
      await live.pass(1_000);
      expect(member.actions).toHaveLength(length);
      await signIn();
    },
    colleagueChanges: () => {
      const id = row();
      if (id)
        return quietly(
          live.control.act(EMMA, `PATCH /v1/conversations/${id}`, { ...change(), format: 'detailed' }),
        );
    },
    colleagueJudges: () => {
      const id = threadMessage();
      const sentiment = chance.pick(['POSITIVE', 'NEGATIVE', 'MIXED']);
      if (id)
        return quietly(live.control.act(EMMA, `PUT /v1/messages/${id}`, { enrichments: { sentiment } }));
    },
    bothJudge: async () => {
      const id = threadMessage();
      if (!id) return;
      for (const sentiment of ['POSITIVE', 'MIXED'] as const) {
        member.dispatch(associatedMessagesActions.updateSentiment({ id, sentiment }));
        await live.pass(chance.below(500));
        const enrichments = { sentiment: 'NEGATIVE' };
        await quietly(live.control.act(EMMA, `PUT /v1/messages/${id}`, { enrichments }));
      }
    },
    quarrel: async () => {
      const id = row();
      if (!id) return;
      for (let i = 0; i < 3; i++) {
        member.dispatch(conversationsActions.simplePatch({ id, params: change() }));
        await live.pass(chance.below(6_000));
        const request = `PATCH /v1/conversations/${id}`;
        await quietly(live.control.act(EMMA, request, { ...change(), format: 'detailed' }));
      }
    },
    customerWrites: () => {
      const id = openId ?? row();
      if (id) live.control.write(id, { text: 'One more thing' });
    },
    customerTakesBack: () => {
      const id = threadMessage();
      if (id) live.control.takeBack(id);
    },
    conversationGoes: () => {
      const id = row();
      if (id && id !== openId) live.control.forget(id);
    },
    customerComes: () => live.control.arrive({ spaceId: member.spaceId(), text: 'Hello there' }),
    event: () => {
      const fate = chance.pick(FATES);
      live.control.eventFault({ event: 'engageConversationUpdated', fate, times: 1 });
    },
  };

  storm(chance, live);
  const names = Object.keys(steps);
  const taken: string[] = [];
  for (let i = 0; i < STEPS; i++) {
    const name = chance.pick(names);
    taken.push(name);
    if (!openId) steps.open!();
    await steps[name]!();
    if (chance.is(0.6)) await live.pass(chance.below(3_000));
  }
  await calm(live);
  // What a page offers after a refusal: to try again.
  if (!member!.read(inboxConversationsSelectors.loadedOnce)) await member!.open();
  member!.lookBack();

  const isPolled = member!.read(inboxConversationsSelectors.qState) === 'OPEN';
  if (!isPolled) {
    member!.refresh();
    if (openId) member!.openConversation(openId);
  }
  await live.pass(55_000);
  // The page asks for more by itself while few rows are left.
  member!.dispatch(inboxConversationsActions.fetchItems(member!.spaceId()));
  await live.pass(55_000);
  member!.countAnew();
  await live.settle();
  try {
    await member!.compare(openId);
    member!.expectCalm();
  } catch (error) {
    (error as Error).message = `Seed ${seed}: ${taken.join(' ')}\n${(error as Error).message}`;
    throw error;
  } finally {
    member!.leave();
  }
};

randomRuns('ends with the truth, whatever happens', 1, run);
