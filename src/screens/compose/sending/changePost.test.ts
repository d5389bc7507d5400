import { firstValueFrom, NEVER, of, throwError } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import type { ComposePostBody, PublishPost } from '@/shared/records/publishPost';
import { ChangedByOthers, createPostChange, NotEditableAnyMore } from './changePost';

type Fate = 'cut' | 'lost' | 'silent' | number;

const channel = { id: 'c', network: 'facebook' } as PublishPost['channel'];
const bodyOf = (text: string) =>
  ({ channelId: 'c', content: { text }, scheduler: { type: 'NOW' } }) as ComposePostBody;

/** A service that holds one post, which is published as soon as it is saved, and the member who has opened it. */
const open = (...fates: Fate[]) => {
  const post: PublishPost = {
    id: 'p',
    type: 'post',
    channel,
    state: 'SCHEDULED',
    content: { text: 'Tea at 5' },
  };
  const service = { post, isOffline: false, sent: [] as string[] };
  const write = (text: string) => {
    service.post = { ...service.post, content: { text } };
  };
  const refusal = (status?: number) =>
    throwError(() => Object.assign(new ApiError({}), { httpStatusCode: status }));
  const change = createPostChange(
    {
      publishPostApi: { fetchItem: () => (service.isOffline ? refusal() : of(service.post)) },
      composePostApi: {
        update: (_id, { content }) => {
          const fate = fates.shift();
          service.sent.push(content?.text ?? '');
          if (typeof fate === 'number') return refusal(fate);
          if (fate === 'lost') return refusal();
          write(content?.text ?? '');
          service.post.state = 'SENT';
          if (fate === 'silent') return NEVER;
          return fate === 'cut' ? refusal() : of(service.post);
        },
      },
    },
    post,
  );
  const save = async (text: string, isMeant?: boolean) => {
    const saved = firstValueFrom(change(bodyOf(text), isMeant)).then(
      ([now]) => now?.content?.text,
      (error) => error.constructor,
    );
    await jest.advanceTimersByTimeAsync(120_000);
    return saved;
  };
  return { service, write, save };
};

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('a colleague’s correction is replaced only by whoever means to', async () => {
  const { service, write, save } = open();
  write('Tea at 6');
  expect(await save('Tea at 5!')).toBe(ChangedByOthers);
  expect(service.sent).toEqual([]);
  expect(await save('Tea at 5!', true)).toBe('Tea at 5!');
});

it('nobody is asked for what cannot be done', async () => {
  const { service, write, save } = open();
  write('Tea at 6');
  service.post = { ...service.post, state: 'SENT', permission: { canEdit: false } };
  expect(await save('Tea at 5!')).toBe(NotEditableAnyMore);
  expect(service.sent).toEqual([]);
});

it.each([
  ['has a colleague’s new time, asks nothing', true],
  ['would put the old time in its place, asks first', false],
])('an edit that goes on after a restart and %s', async (_what, hasTheirs) => {
  const planned = (hour: string): PublishPost => {
    const time = `2030-01-01T${hour}:00:00Z`;
    const scheduler = { type: 'SCHEDULED', scheduled: time, deliveryAt: time } as const;
    return { id: 'p', type: 'post', channel, content: { text: 'Tea' }, scheduler };
  };
  const [begun, now] = [planned('09'), planned('10')];
  const toBody = ({ content, scheduler }: PublishPost) =>
    ({ channelId: 'c', content, scheduler }) as ComposePostBody;
  const update = jest.fn(() => of(now));
  const services = { publishPostApi: { fetchItem: () => of(now) }, composePostApi: { update } };
  const body = { ...toBody(hasTheirs ? now : begun), content: { text: 'Tea!' } };
  const saving = firstValueFrom(createPostChange(services, now, begun)(body, false, toBody));
  await saving.catch(() => {});
  expect(update).toHaveBeenCalledTimes(Number(hasTheirs));
});

it.each<Fate>(['cut', 'silent'])(
  'what is out is no failure, although its answer was lost (%s)',
  async (fate) => {
    const { service, save } = open(fate);
    expect(await save('Tea!')).toBe('Tea!');
    expect(service.sent).toEqual(['Tea!']);
  },
);

it.each([
  ['saved', true],
  ['lost on its way', false],
])('who changed only labels of a planned post hears that it was %s', async (_fate, isSaved) => {
  const scheduler = { type: 'SCHEDULED', scheduled: '2030-01-01T09:00:00Z' } as const;
  const content = { text: 'Tea at 5' };
  let post: PublishPost = { id: 'p', type: 'post', channel, state: 'SCHEDULED', content, scheduler };
  const update = (_id: string, { tags }: ComposePostBody) => {
    if (isSaved) post = { ...post, tags };
    return throwError(() => new ApiError({}));
  };
  const change = createPostChange(
    { publishPostApi: { fetchItem: () => of(post) }, composePostApi: { update } },
    post,
  );
  const body: ComposePostBody = { channelId: 'c', type: 'post', content, scheduler, tags: ['tea'] };
  const saving = firstValueFrom(change(body)).then(
    () => true,
    () => false,
  );
  await jest.advanceTimersByTimeAsync(120_000);
  expect(await saving).toBe(isSaved);
});

it('a post that is out goes no second time, and not on the off chance', async () => {
  const { service, save } = open('cut');
  const saving = save('Tea!');
  service.isOffline = true;
  expect(await saving).toBe(ApiError);
  expect(await save('Tea!')).toBe(ApiError);
  service.isOffline = false;
  expect(await save('Tea!')).toBe('Tea!');
  expect(service.sent).toEqual(['Tea!']);
});

it('nobody is asked about their own change, whose answer was lost', async () => {
  const { service, save } = open('cut', 422);
  const saving = save('Tea!');
  service.isOffline = true;
  expect(await saving).toBe(ApiError);
  service.isOffline = false;
  expect(await save('Tea? No.')).toBe(ApiError);
  expect(await save('Tea!!')).toBe('Tea!!');
});

it.each<Fate>([422, 'lost'])(
  'a change that did not arrive says nothing about what colleagues do after it (%s)',
  async (fate) => {
    const { write, save } = open(fate);
    expect(await save('Tea!')).toBe(ApiError);
    write('Tea at 6');
    expect(await save('Tea!')).toBe(ChangedByOthers);
  },
);

it('whoever cannot look saves all the same', async () => {
  const { service, save } = open();
  service.isOffline = true;
  expect(await save('Tea!')).toBe('Tea!');
});
