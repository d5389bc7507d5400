import { firstValueFrom, NEVER, of, Subject, throwError } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import { DraftStore, drafts } from '@/core/drafts/drafts';
import type { SentPost } from '@/shared/compose/sentPosts';
import { NO_DRAFT } from '@/shared/compose/storedDrafts';
import type { UnsavedEdit } from '@/shared/records/draft';
import type { PublishPost } from '@/shared/records/publishPost';
import { findEditPlace, findUnsentDrafts, orKeptPost } from './unsentDrafts';

const sentAt = '2027-03-01T12:00:00.000Z';
const sent: SentPost = { sentAt, channelId: 'c1', text: 'Tea', medias: [], isDraft: false, time: sentAt };
const held = {
  id: 'p1',
  type: 'post',
  channel: { id: 'c1' },
  content: { text: 'Tea' },
  createdAt: sentAt,
} as PublishPost;

it.each([
  ['that nobody has sent', {}, [held], 'kept'],
  ['that went out while its member was signed out', { posts: [sent], draft: 'D', isOut: true }, [], 'gone'],
  ['whose answer was lost, and which is out', { posts: [sent], draft: 'D' }, [held], 'gone'],
  ['whose answer was lost, and which is not out', { posts: [sent], draft: 'D' }, [], 'kept'],
  ['that was changed after an earlier one went out', { posts: [sent], draft: 'Before' }, [held], 'kept'],
])('a draft %s', async (_what, note, posts, expected) => {
  const outbox = new DraftStore().outboxOf('s1');
  outbox.write(note);
  const services = {
    composePostApi: { create: () => of([]) },
    plannerViewApi: { getAllPosts: () => of({ posts, nextCursor: null }), getPostsByView: () => of([]) },
  };
  const found = await firstValueFrom(
    findUnsentDrafts(services, outbox, 's1', () => ({ composeValueV2: 'D' })),
  );
  expect(found.composeValueV2).toBe(expected === 'kept' ? 'D' : NO_DRAFT);
});

it('a picture that comes up while the service is asked stays in its draft', async () => {
  const outbox = new DraftStore().outboxOf('s1');
  outbox.write({ posts: [sent], draft: 'D' });
  const held$ = new Subject<{ posts: PublishPost[]; nextCursor: null }>();
  const services = {
    composePostApi: { create: () => of([]) },
    plannerViewApi: { getAllPosts: () => held$, getPostsByView: () => of([]) },
  };
  let composeValueV2 = 'D';
  const found = firstValueFrom(findUnsentDrafts(services, outbox, 's1', () => ({ composeValueV2 })));
  composeValueV2 = 'D with a picture';
  held$.next({ posts: [held], nextCursor: null });
  held$.complete();
  expect((await found).composeValueV2).toBe('D with a picture');
});

describe('what was written beside a stored post', () => {
  const services = {
    composePostApi: { create: () => of([]) },
    plannerViewApi: {
      getAllPosts: () => of({ posts: [], nextCursor: null }),
      getPostsByView: () => of([]),
    },
  };
  const postOf = (canEdit: boolean): PublishPost => ({ ...held, permission: { canEdit } });
  const unsaved = {
    post: postOf(true),
    opened: { composeFormSn: {} },
    draft: JSON.stringify({ composeFormSn: {}, name: 'Spring' }),
  } as unknown as UnsavedEdit;

  beforeEach(() => {
    jest.useFakeTimers();
    drafts.enter(String(Math.random()));
  });
  afterEach(() => jest.useRealTimers());

  it.each([
    ['its changes go on as they began', 'postId', true, ['p1'], [], 'postId', 'p1'],
    ['its changes go on as a copy once it is out', 'postId', false, ['p1'], [], 'duplicatePost', 'p1'],
    ['whoever copies it then finds its changes', 'duplicatePost', false, ['p1'], [], 'duplicatePost', 'p1'],
    ['a copy of it is no change of it', 'duplicatePost', true, ['p1'], [], 'duplicatePost', 'copy/p1'],
    ['a change that is on its way stays one', 'postId', false, ['p1'], ['p1'], 'postId', 'p1'],
    ['a copy goes on', 'duplicatePost', true, ['copy/p1'], [], 'duplicatePost', 'copy/p1'],
    [
      'the next copy is another',
      'duplicatePost',
      true,
      ['copy/p1'],
      ['copy/p1'],
      'duplicatePost',
      'copy2/p1',
    ],
    ['the next copy goes on, too', 'duplicatePost', true, ['copy2/p1'], [], 'duplicatePost', 'copy2/p1'],
    [
      'the third copy has no place',
      'duplicatePost',
      true,
      [],
      ['copy/p1', 'copy2/p1'],
      'duplicatePost',
      undefined,
    ],
  ] as const)('%s', async (_what, mode, canEdit, written, sending, openedAs, editId) => {
    for (const id of written) drafts.editOf(id).write({ unsaved });
    for (const id of sending) drafts.outboxOf(id).deliver(NEVER);
    const place = await firstValueFrom(findEditPlace(services, 's1', { mode, value: postOf(canEdit) }));
    expect([place.mode, place.editId]).toEqual([openedAs, editId]);
  });

  it('a copy that was kept before an update of the app is as it was written', async () => {
    drafts.editOf('copy/p1').write({ unsaved });
    const place$ = findEditPlace(services, 's1', { mode: 'duplicatePost', value: postOf(true) });
    expect((await firstValueFrom(place$)).unsaved).toBe(unsaved);
  });

  it('a copy that began while the post could not be edited stays one, and what the post has is no change', async () => {
    const find = (canEdit: boolean, name?: string) =>
      firstValueFrom(findEditPlace(services, 's1', { mode: 'postId', value: { ...postOf(canEdit), name } }));
    drafts.editOf('p1').write({ unsaved: { ...unsaved, isCopy: true } });
    expect(await find(true)).toMatchObject({
      mode: 'duplicatePost',
      editId: 'p1',
      unsaved: { isCopy: true },
    });
    drafts.editOf('p1').write({ unsaved });
    expect(await find(false, 'Spring')).toMatchObject({ mode: 'postId', editId: 'p1' });
  });

  it('a card leads to the words that it names, whatever else waits beside the post', async () => {
    for (const id of ['p1', 'copy/p1', 'copy2/p1']) drafts.editOf(id).write({ unsaved });
    const opened = { mode: 'duplicatePost', value: postOf(false) } as const;
    for (const id of ['p1', 'copy/p1', 'copy2/p1'])
      expect(await firstValueFrom(findEditPlace(services, 's1', opened, id))).toMatchObject({ editId: id });
  });

  it.each([
    [404, 'p1', { content: held.content, permission: undefined }],
    // What colleagues have made of it is not theirs to see.
    [403, 'p1', { id: 'p1', type: 'post', channel: held.channel }],
    [500, 'p1', { content: held.content, state: undefined }],
    [500, 'copy/p1', 'failed'],
    [404, undefined, 'failed'],
  ])('is found when the post is not (%i, written: %s)', async (httpStatusCode, written, expected) => {
    if (written) drafts.editOf(written).write({ unsaved });
    const read$ = throwError(() => Object.assign(new ApiError({}), { httpStatusCode }));
    const found = await firstValueFrom(read$.pipe(orKeptPost({ mode: 'postId', param: 'p1' }))).catch(
      () => 'failed',
    );
    if (httpStatusCode === 403 || expected === 'failed') expect(found).toEqual(expected);
    else expect(found).toMatchObject(expected as object);
  });
});
