import Storage from '@react-native-async-storage/async-storage';
import { firstValueFrom, type Observable, of, Subject, throwError } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import { DraftStore } from '@/core/drafts/drafts';
import type { ComposePostBody, PublishPost } from '@/shared/records/publishPost';
import { awaitServiceTime } from '@/shared/utils/serviceClock';
import { createPosts, EarlierVersionIsOut } from './createPosts';

const refusal = (status?: number) => Object.assign(new ApiError({}), { httpStatusCode: status });

const HOUR_MS = 3_600_000;
let count = 0;

/** A service that holds posts, and answers as the test says. */
const service = (aheadMs = 0) => {
  const held: PublishPost[] = [];
  const fates: ('cut' | 'lost' | 'late' | 'first' | number)[] = [];
  const take = (bodies: ComposePostBody[]) => {
    const posts = bodies.map(({ channelId, content }) => ({
      id: `p${count++}`,
      type: 'post' as const,
      channel: { id: channelId, network: 'facebook' } as PublishPost['channel'],
      content: { text: content?.text },
      createdAt: new Date(Date.now() + aheadMs).toISOString(),
    }));
    held.push(...posts);
    return posts;
  };
  const late$ = new Subject<PublishPost[]>();
  const create = (_spaceId: string, bodies: ComposePostBody[]): Observable<PublishPost[]> => {
    const fate = fates.shift();
    if (fate === 'lost') return throwError(() => refusal());
    if (typeof fate === 'number') return throwError(() => refusal(fate));
    const posts = take(fate === 'first' ? bodies.slice(0, 1) : bodies);
    if (fate === 'first') return of([...posts, ...posts]);
    if (fate === 'cut') return throwError(() => refusal(504));
    return fate === 'late' ? late$ : of(posts);
  };
  const look = { isBlind: false };
  const services = {
    composePostApi: { create },
    plannerViewApi: {
      getAllPosts: () =>
        look.isBlind ? throwError(() => refusal()) : of({ posts: [...held], nextCursor: null }),
      getPostsByView: () => of([]),
    },
  };
  const texts = () => held.map(({ channel, content }) => `${channel?.id}: ${content?.text}`);
  return { services, fates, look, late$, texts };
};

const openApp = async () => {
  const drafts = new DraftStore();
  drafts.enter('mio');
  drafts.open();
  const outbox = drafts.outboxOf('s1');
  if (!outbox.isReady) await firstValueFrom(outbox.changed$);
  return outbox;
};

const bodies = (text: string, channels = ['fb', 'li']): ComposePostBody[] =>
  channels.map((channelId) => ({ channelId, type: 'post', scheduler: { type: 'NOW' }, content: { text } }));

const outcome = (posts$: Observable<PublishPost[]>) =>
  firstValueFrom(posts$).then(
    (posts) => posts.length,
    (error) => error,
  );

beforeEach(() => Storage.clear());

it('a post that is held back goes out once, whoever sends it again meanwhile', async () => {
  const { services, fates, late$, texts } = service();
  const outbox = await openApp();
  fates.push('late');
  const first = outcome(createPosts(services, outbox, 's1', bodies('Tea'), { draft: 'D' }));
  await new Promise((resolve) => setTimeout(resolve, 10));
  const second = outcome(createPosts(services, outbox, 's1', bodies('Tea'), { draft: 'D' }));
  expect(outbox.isSending).toBe(true);
  late$.next(['p0', 'p1'].map((id) => ({ id, type: 'post' })));
  late$.complete();
  expect(await Promise.all([first, second])).toEqual([2, 2]);
  expect(texts()).toEqual(['fb: Tea', 'li: Tea']);
  expect([outbox.hasSent('D'), outbox.hasSent('Another')]).toEqual([true, false]);
});

it('an answer that was cut is no failure when the service has the posts', async () => {
  const { services, fates, texts } = service();
  fates.push('cut');
  const outbox = await openApp();
  expect(await outcome(createPosts(services, outbox, 's1', bodies('Tea')))).toBe(2);
  expect(texts()).toHaveLength(2);
});

it.each([
  ['is wrong by hours', 5, 0],
  ['was set right since the service was heard', 0, 2],
])('an answer that was cut is found out also by a phone whose clock %s', async (_why, hours, correction) => {
  const toText = (time: number) => new Date(time).toUTCString();
  const realNow = Date.now;
  let ahead = -correction * HOUR_MS;
  const clock = jest.spyOn(Date, 'now').mockImplementation(() => realNow() + ahead);
  awaitServiceTime()(toText(realNow() + hours * HOUR_MS));
  // The phone slept while this one was on its way.
  const hearLate = awaitServiceTime();
  ahead += HOUR_MS;
  hearLate(toText(realNow()));
  ahead = 0;
  const { services, fates, texts } = service(hours * HOUR_MS);
  fates.push('cut');
  const outbox = await openApp();
  expect(await outcome(createPosts(services, outbox, 's1', bodies('Tea')))).toBe(2);
  expect(texts()).toHaveLength(2);
  awaitServiceTime()(toText(realNow()));
  clock.mockRestore();
});

it('the same words, sent on purpose a moment later, do not count as sent because the first are out', async () => {
  const { services, fates, look, texts } = service();
  const outbox = await openApp();
  await outcome(createPosts(services, outbox, 's1', bodies('Tea')));
  outbox.forget();
  fates.push('lost');
  look.isBlind = true;
  expect(await outcome(createPosts(services, outbox, 's1', bodies('Tea')))).toBeInstanceOf(ApiError);
  look.isBlind = false;
  expect(await outcome(createPosts(services, outbox, 's1', bodies('Tea')))).toBe(2);
  expect(texts()).toHaveLength(4);
});

it('an app that was closed before the answer sends nothing twice, and what was added since', async () => {
  const { services, fates, late$, texts } = service();
  fates.push('late');
  const closed = await openApp();
  createPosts(services, closed, 's1', bodies('Tea')).subscribe();
  await new Promise((resolve) => setTimeout(resolve, 10));
  const outbox = await openApp();
  expect(outbox.unsure).toHaveLength(2);
  expect(await outcome(createPosts(services, outbox, 's1', bodies('Tea', ['fb', 'li', 'ig'])))).toBe(3);
  expect(texts()).toEqual(['fb: Tea', 'li: Tea', 'ig: Tea']);
  late$.complete();
});

it('without a network nothing goes out on the off chance, and what was changed since needs a word', async () => {
  const { services, fates, look, texts } = service();
  const outbox = await openApp();
  fates.push('cut');
  look.isBlind = true;
  expect(await outcome(createPosts(services, outbox, 's1', bodies('Tea')))).toBeInstanceOf(ApiError);
  expect(await outcome(createPosts(services, outbox, 's1', bodies('Tea')))).toBeInstanceOf(ApiError);
  expect(texts()).toHaveLength(2);
  look.isBlind = false;
  const commented = bodies('Tea').map((body) => ({
    ...body,
    content: { ...body.content, fComment: { text: 'Until Sunday' } },
  }));
  expect(await outcome(createPosts(services, outbox, 's1', commented))).toBeInstanceOf(EarlierVersionIsOut);
  const changed = () => createPosts(services, outbox, 's1', bodies('Coffee'));
  expect(await outcome(changed())).toBeInstanceOf(EarlierVersionIsOut);
  const wanted = createPosts(services, outbox, 's1', bodies('Coffee'), { isNewVersionWanted: true });
  expect(await outcome(wanted)).toBe(2);
  expect(texts()).toEqual(['fb: Tea', 'li: Tea', 'fb: Coffee', 'li: Coffee']);
});

it('another version with the same words is out only once it is', async () => {
  const { services, fates, look, texts } = service();
  const outbox = await openApp();
  fates.push('cut', 400, 'lost');
  look.isBlind = true;
  expect(await outcome(createPosts(services, outbox, 's1', bodies('Tea')))).toBeInstanceOf(ApiError);
  look.isBlind = false;
  const approval = { type: 'USERS' as const, users: ['mio'], suppressNotification: false };
  const send = (isNewVersionWanted = false) => {
    const approved = bodies('Tea').map((body) => ({ ...body, approval }));
    return outcome(createPosts(services, outbox, 's1', approved, { isNewVersionWanted }));
  };
  expect(await send()).toBeInstanceOf(EarlierVersionIsOut);
  expect(await send(true)).toBeInstanceOf(ApiError);
  // Asked once, the member need not say so again.
  const another = send();
  look.isBlind = true;
  expect(await another).toBeInstanceOf(ApiError);
  look.isBlind = false;
  expect(await send()).toBe(2);
  expect(texts()).toHaveLength(4);
});

it('an answer that names one post, even twice, is no success for the others', async () => {
  const { services, fates, look, texts } = service();
  const outbox = await openApp();
  fates.push('first');
  look.isBlind = true;
  expect(await outcome(createPosts(services, outbox, 's1', bodies('Tea')))).toBeInstanceOf(Error);
  look.isBlind = false;
  expect(await outcome(createPosts(services, outbox, 's1', bodies('Tea')))).toBe(2);
  expect(texts()).toEqual(['fb: Tea', 'li: Tea']);
});

it('what is out stays known when another version of it was wanted and did not arrive', async () => {
  const { services, fates, look, texts } = service();
  const outbox = await openApp();
  const send = (text: string, isNewVersionWanted = false) =>
    outcome(createPosts(services, outbox, 's1', bodies(text), { isNewVersionWanted }));
  fates.push('cut', 'lost');
  look.isBlind = true;
  expect(await send('Tea')).toBeInstanceOf(ApiError);
  look.isBlind = false;
  const another = send('Coffee', true);
  look.isBlind = true;
  expect(await another).toBeInstanceOf(ApiError);
  look.isBlind = false;
  expect(await send('Tea')).toBe(2);
  expect(texts()).toEqual(['fb: Tea', 'li: Tea']);
});

it('whoever wanted another version is not asked again because the network was gone', async () => {
  const { services, fates, look, texts } = service();
  const outbox = await openApp();
  const send = (text: string, isNewVersionWanted = false) =>
    outcome(createPosts(services, outbox, 's1', bodies(text), { isNewVersionWanted }));
  fates.push('cut');
  look.isBlind = true;
  await send('Tea');
  look.isBlind = false;
  expect(await send('Coffee')).toBeInstanceOf(EarlierVersionIsOut);
  look.isBlind = true;
  await send('Coffee', true);
  look.isBlind = false;
  expect(await send('Coffee')).toBe(2);
  expect(texts()).toEqual(['fb: Tea', 'li: Tea', 'fb: Coffee', 'li: Coffee']);
});

it('a refused post is not out', async () => {
  const { services, fates, texts } = service();
  const outbox = await openApp();
  fates.push(400);
  expect(await outcome(createPosts(services, outbox, 's1', bodies('Tea')))).toBeInstanceOf(ApiError);
  expect(outbox.unsure).toEqual([]);
  expect(await outcome(createPosts(services, outbox, 's1', bodies('Tea')))).toBe(2);
  expect(texts()).toHaveLength(2);
});
