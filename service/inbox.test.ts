/*
 * Tests the inbox from outside: `ask` sends requests as one signed-in member, while
 * `service.control` plays the colleagues, the customers and the passing of time. The tests share
 * one service, so what one test closes or adds is still there in the next, and the counts of the
 * first test hold only while it runs first. The last test needs no service and builds two worlds
 * by itself.
 */
import { askService } from './askForTests';
import type { Clock } from './clock';
import { type Service, startService } from './server';
import { createDemoWorld } from './world/demo';
import { LONG_THREAD } from './world/longThread';

/**
 * In milliseconds, like `clock.now()`: 24 × 60 × 60 × 1000.
 */
const DAY = 86_400_000;
const WORLD = '/v1/spaces/space_world';

let service: Service;
let emma: Record<string, string>;
beforeAll(async () => {
  service = await startService();
  emma = { authorization: `Bearer ${service.control.signIn('emma@hoshino.example')}` };
});
afterAll(() => service.close());

const ask = (request: string, body?: unknown) => askService(service, request, body, emma);
const newestOpen = { state: 'OPEN', sortBy: 'updatedAt', sortDir: 'DESC', format: 'detailed' };

it('lists every open conversation once, whatever colleagues close meanwhile, and counts them truly', async () => {
  const { body: counts } = await ask(`GET ${WORLD}/engage/nav_folder_items/conversation_open_count`);
  expect(counts.data.all_inbox).toBe(2000);

  const seen: string[] = [];
  let after: string | undefined;
  do {
    const request = { ...newestOpen, limit: 100, after };
    const { body } = await ask(`POST ${WORLD}/engage/nav_folder_items/all_inbox/conversations`, request);
    seen.push(...body.data.map(({ id }: { id: string }) => id));
    // The cursor is taken before the last conversation of this page is closed, the very place
    // where the next page goes on. Paging by position would now skip one, as the closed
    // conversation has left the open list.
    after = body.meta.after;
    const change = { state: 'CLOSE', format: 'detailed' };
    await service.control.act('oliver@hoshino.example', `PATCH /v1/conversations/${seen.at(-1)}`, change);
  } while (after);
  // The first number falls if one is missed, the second if one comes twice.
  expect([seen.length, new Set(seen).size]).toEqual([2000, 2000]);

  const { body: later } = await ask(`GET ${WORLD}/engage/nav_folder_items/conversation_open_count`);
  // Twenty pages of 100 have closed one conversation each: 2000 - 20 = 1980.
  expect(later.data.all_inbox).toBe(1980);
});

it('gives a customer who writes the first place, and wakes what sleeps', async () => {
  // Asked for its `before` cursor alone, which marks the top of the list; `news` then answers what
  // has come above it.
  const first = await ask(`POST ${WORLD}/engage/nav_folder_items/all_inbox/conversations`, {
    ...newestOpen,
    limit: 1,
  });
  const id = service.control.arrive({ spaceId: 'space_world', type: 'ig_dm', text: 'Are you open today?' });
  const news = () =>
    ask(`POST ${WORLD}/engage/nav_folder_items/all_inbox/conversations`, {
      ...newestOpen,
      limit: 50,
      before: first.body.meta.before,
    });
  expect((await news()).body.data).toEqual([expect.objectContaining({ id, summary: 'Are you open today?' })]);

  const snoozedUntil = new Date(service.clock.now() + DAY / 2).toISOString();
  await ask(`PATCH /v1/conversations/${id}`, { state: 'SNOOZED', snoozedUntil, format: 'detailed' });
  expect((await news()).body.data).toEqual([]);
  service.control.pass(DAY);
  const woken = (await news()).body.data.find((one: { id: string }) => one.id === id);
  // The clock jumps a whole day, yet `updatedAt` is the moment of waking after half of it: what
  // falls due on the way runs at its own time.
  expect([woken.state, woken.updatedAt]).toEqual(['OPEN', snoozedUntil]);
  service.control.pass(-DAY);
});

it('pages through a thread of 500 entries from its end to its beginning', async () => {
  let after: string | undefined;
  const times: string[] = [];
  do {
    const { body } = await ask(`POST /v1/conversations/${LONG_THREAD}/associated_messages`, {
      limit: 20,
      after,
    });
    times.push(...body.data.map(({ createdAt }: { createdAt: string }) => createdAt));
    after = body.meta.after;
  } while (after);
  const notes = (await ask(`GET /v1/entity/${LONG_THREAD}/stories?limit=200`)).body.data;
  expect(times.length + notes.length).toBe(500);
  // Stamps of one ISO form sort as text in order of time; the copy is needed because `sort` works
  // in place.
  expect(times).toEqual([...times].sort().reverse());
});

const reply = { channelId: 'ch_x', type: 'comment', text: 'Thank you!' };

// X counts a Japanese character as two, so 141 make 282, over the limit of 280; an address counts
// with a fixed short length, so 400 letters inside one still pass.
it.each([
  ['a reply', 'tw_mention', reply, 200],
  ['one that X counts as too long', 'tw_mention', { ...reply, text: 'お'.repeat(141) }, 400],
  [
    'one whose addresses X counts as short',
    'tw_mention',
    { ...reply, text: `https://tea.example/${'a'.repeat(400)}` },
    200,
  ],
  ['one through a channel of another network', 'tw_mention', { ...reply, channelId: 'ch_facebook' }, 400],
  ['one where nobody can answer', 'reddit_search_post', reply, 400],
  ['one without text and action', 'tw_mention', { ...reply, text: '' }, 400],
  ['one with a medium that is unknown', 'tw_mention', { ...reply, medias: ['gone'] }, 404],
])('takes or refuses %s', async (_why, type, body, status) => {
  const id = service.control.arrive({ spaceId: 'space_world', type, text: 'Hello' });
  // Kept as a number, since a new message is pushed onto this same array.
  const before = service.world.conversations.get(id)!.messageIds.length;
  const answer = await ask(`POST /v1/conversations/${id}/send?format=detailed`, body);
  expect(answer.status).toBe(status);
  const { messageIds } = service.world.conversations.get(id)!;
  expect(messageIds.length - before).toBe(status === 200 ? 1 : 0);
  if (status === 200)
    expect(answer.body.newMessages).toMatchObject([{ id: messageIds.at(-1), isBrandPost: true }]);
});

it('starts each world alike, seen from its own moment, whatever was changed in another', () => {
  const startAt = (now: number) => {
    const { conversations, messages } = createDemoWorld(`http://${now}.example`, { now: () => now } as Clock);
    return { thread: conversations.get(LONG_THREAD)!, last: messages.get(`${LONG_THREAD}_m479`)! };
  };
  const before = startAt(5 * DAY);
  const { text } = before.last;
  // Spoils the text and the list of messages in the first world; records shared between the worlds
  // would carry this into the second.
  before.last.text = 'Changed';
  before.thread.messageIds.length = 0;

  const later = startAt(7 * DAY);
  expect([later.last.text, later.thread.messageIds]).toEqual([text, expect.arrayContaining([later.last.id])]);
  // The stamps follow the moment of each world: 7 - 5 = 2 days apart.
  expect(Date.parse(later.last.createdAt) - Date.parse(before.last.createdAt)).toBe(2 * DAY);
});
