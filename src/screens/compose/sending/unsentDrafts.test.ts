import { firstValueFrom, of, Subject } from 'rxjs';
import { DraftStore } from '@/core/drafts/drafts';
import type { SentPost } from '@/shared/compose/sentPosts';
import { NO_DRAFT } from '@/shared/compose/storedDrafts';
import type { PublishPost } from '@/shared/records/publishPost';
import { findUnsentDrafts } from './unsentDrafts';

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
