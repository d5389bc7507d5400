/*
 * Lets a member write replies and notes to two customers while the network fails at random, and
 * checks that each typed word reaches the service once. `type` adds a unique word to a draft and
 * notes it in `words`; `press` sends the draft under a chosen fault. `open` lets the app compare
 * its drafts with the thread, and a restart makes it do without its memory. After the last step
 * the network is good, what is left is sent, and the words are counted in the service's own
 * records. The seed decides the steps, so a failing run can be repeated.
 */
import { drafts } from '@/core/drafts/drafts';
import { compareDrafts } from '@/screens/notes/useSettleDrafts';
import { EarlierTextIsOut } from '@/store/core/sendOnce';
import { conversationMessagesActions } from '@/store/engage/conversationMessages/actions';
import { conversationMessagesSelectors } from '@/store/engage/conversationMessages/slice';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { entityStoriesActions } from '@/store/workspace/entityStories/actions';
import { entityStoriesSelectors } from '@/store/workspace/entityStories/slice';
import { userActions } from '@/store/workspace/user/actions';
import { userSelectors } from '@/store/workspace/user/slice';
import type { Fault } from '../../service/faults';
import { Chance } from '../../service/world/chance';
import type { Live, LiveMember } from './live';
import { randomRuns } from './randomRuns';

const MAIL = 'aiko@hoshino.example';
/**
 * By kind, so that a fault strikes the request of the text being sent and not that of the other
 * kind.
 */
const REQUEST = { reply: 'POST /v1/conversations/*/send', note: 'POST /v1/entity/*/stories' };
const KINDS = ['reply', 'note'] as const;
/**
 * Drawn evenly, one in eight each. Those with `isCarriedOut` are the hard ones: the text is there
 * although the app gets no good answer, and sending it again blindly would double it.
 */
const FATES: (Omit<Fault, 'request'> | undefined)[] = [
  undefined,
  { status: 422 },
  { status: 500 },
  { status: 504, isCarriedOut: true },
  { status: 200, body: {} },
  { drop: true },
  { drop: true, isCarriedOut: true },
  { wait: true, isCarriedOut: true },
];
/** Longer than the app waits for an answer. */
const LONG_MS = 130_000;
/** The app has looked twice by then. */
const LOOKS_MS = 3_000;

/** A member who answers two customers over a bad network. Each word is unlike any other. */
const run = async (seed: number, live: Live) => {
  const chance = new Chance(seed);
  const { control, pass, settle, world } = live;
  const ids = ['Ada Rook', 'Bea Lund'].map((name) =>
    control.arrive({ spaceId: 'space_world', type: 'fb_pm', name, text: 'Hello?' }),
  );
  const words: { mark: string; id: string; kind: (typeof KINDS)[number] }[] = [];
  // Replaced whenever the app starts again; the helpers below read it at each call and so use the
  // newest one.
  let member: LiveMember;

  const start = async () => {
    member = live.signIn(MAIL);
    member.store.dispatch(userActions.load());
    await settle();
    await member.enter('space_world');
    // A form shows once the device has told what it keeps.
    for (const id of ids) for (const kind of KINDS) drafts.of(id, kind);
    await settle();
  };
  /** What the page of a conversation does when it opens. */
  const open = async (id: string) => {
    const { read, store } = member;
    store.dispatch(conversationMessagesActions.fetchItems({ id }));
    store.dispatch(entityStoriesActions.fetchItem(id));
    await settle();
    // Read after both requests have settled, so that the drafts are compared with replies and
    // notes together. Whether the notes were fetched is told apart, since an empty list alone
    // would not show it.
    const entries = [
      ...read(conversationMessagesSelectors.conversationAssociatedMessages(id)),
      ...read(entityStoriesSelectors.commentStories(id)),
    ];
    const areNotesHeld = read(entityStoriesSelectors.fetchedById(id));
    compareDrafts(id, entries, read(userSelectors.id)!, areNotesHeld);
  };
  // Reads the world of the service and not the store of the app, which may believe something else.
  const arrivals = (id: string, kind: (typeof KINDS)[number]) =>
    kind === 'note'
      ? (world.entities.get(id)?.stories ?? []).map(({ text = '' }) => text)
      : world.conversations.get(id)!.messageIds.map((messageId) => world.messages.get(messageId)!.text);

  const write = (id: string, kind: (typeof KINDS)[number], text: string) =>
    drafts.of(id, kind).write({ ...drafts.of(id, kind).value, text, medias: [] });
  const type = (id: string, kind: (typeof KINDS)[number]) => {
    const draft = drafts.of(id, kind);
    // A draft that is being sent is not touched, and no word is noted, so that no word is expected
    // that was never written.
    if (draft.isSending) return;
    // The dot closes the number: "w1." is not found within "w12.", so a plain search of the thread
    // cannot mistake one word for another.
    const mark = `w${words.length}.`;
    words.push({ mark, id, kind });
    write(id, kind, `${draft.value?.text ?? ''}${mark} `);
  };
  const press = async (id: string, kind: (typeof KINDS)[number], fate: (typeof FATES)[number]) => {
    const draft = drafts.of(id, kind);
    const text = draft.value?.text ?? '';
    // Without words there is nothing to send, so the repeated presses at the end do no harm to an
    // empty draft.
    if (draft.isSending || !text) return;
    if (fate) control.fault({ request: REQUEST[kind], times: 1, ...fate });
    const { channelId = '' } = world.conversations.get(id)!;
    member.store.dispatch(
      kind === 'reply'
        ? conversationsActions.sendReply({ id, reply: { channelId, type: 'comment', text } })
        : entityStoriesActions.createItem({ id, story: { text, medias: [] } }),
    );
    await pass(LOOKS_MS);
    // A fault that nothing has met must not befall the next text.
    if (!fate?.wait) control.release(REQUEST[kind]);
    // The app has refused because an earlier text did arrive. With "w3. w4. " in the draft and
    // "w3." in the thread, "w4. " is left for the next press.
    if (!(member.actions.at(-1)?.payload instanceof EarlierTextIsOut)) return;
    // The member looks at the thread, and takes out what is there.
    const there = arrivals(id, kind).join(' ');
    write(
      id,
      kind,
      text
        .split(' ')
        .filter((mark) => mark && !there.includes(mark))
        .map((mark) => `${mark} `)
        .join(''),
    );
  };

  await start();
  for (const id of ids) await open(id);
  for (let step = 0; step < 60; step++) {
    await pass(1_000);
    const id = ids[chance.below(2)]!;
    const kind = KINDS[chance.below(2)]!;
    // Of twelve lots, four type, five press, and one each opens a conversation, waits long and
    // restarts the app. Conversation and kind are drawn before the lot in every step, even where
    // they are not used.
    const lot = chance.below(12);
    if (lot < 4) type(id, kind);
    else if (lot < 9) await press(id, kind, FATES[chance.below(FATES.length)]);
    else if (lot === 9) await open(id);
    else if (lot === 10) await pass(LONG_MS);
    else {
      // The app is closed, and opened again.
      member!.leave();
      // The drafts live in an imported object that outlasts the member's store, so they are turned
      // away from the member before the next start.
      drafts.enter('nobody');
      await start();
    }
  }

  control.release();
  await pass(LONG_MS);
  for (const id of ids) {
    await open(id);
    // More than one press may be needed: the first can end with the news that an earlier text is
    // out, and then the next sends what is left.
    for (const kind of KINDS) for (let time = 0; time < 3; time++) await press(id, kind, undefined);
  }
  // Counted in the thread and kind where the word was typed, so one that went astray counts as 0,
  // like a lost one, and one sent twice as 2.
  const counts = words.map(({ mark, id, kind }) => [
    mark,
    arrivals(id, kind).filter((text) => text.split(' ').includes(mark)).length,
  ]);
  expect(counts).toEqual(words.map(({ mark }) => [mark, 1]));
};

randomRuns('whatever becomes of the answers, each word arrives once', 10, run);
