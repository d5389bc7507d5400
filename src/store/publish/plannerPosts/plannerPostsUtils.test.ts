import type { MediaEntity } from '@/shared/records/media';
import type { PublishPost } from '@/shared/records/publishPost';
import { mediasActions } from '../medias/actions';
import { plannerPostsUtils } from './plannerPostsUtils';

const photo = (id: string, more?: Partial<MediaEntity>): MediaEntity => ({ id, mediaType: 'photo', ...more });

it.each<[string, Partial<PublishPost>, object, string[]]>([
  ['a text alone names no media', { content: { text: 'a', medias: [] } }, { content: { text: 'a' } }, []],
  [
    'the cover of a film follows the film',
    { content: { medias: [photo('film', { thumbnailMedia: photo('cover') }), photo('p')] } },
    { content: { medias: ['film', 'p'] } },
    ['film', 'cover', 'p'],
  ],
  [
    'a frame may be empty',
    { type: 'stories', stories: { stories: [{ media: photo('p'), text: 'a' }, { media: null }] } },
    { stories: { stories: [{ media: 'p', text: 'a' }, { media: null }] } },
    ['p'],
  ],
  [
    'each part of a thread has media of its own',
    {
      type: 'twitterThreads',
      content: { medias: [photo('p')] },
      twitterThreads: { posts: [{ content: { medias: [photo('p')] } }, { content: { text: 'b' } }] },
    },
    {
      content: { medias: ['p'] },
      twitterThreads: { posts: [{ content: { medias: ['p'] } }, { content: { text: 'b' } }] },
    },
    ['p', 'p'],
  ],
  [
    'a part of a thread may come without its content',
    { type: 'twitterThreads', twitterThreads: { posts: [{ content: undefined as never }] } },
    { twitterThreads: { posts: [{ content: {} }] } },
    [],
  ],
  [
    'a plain post keeps what it was sent with',
    { stories: { stories: [{ media: photo('p') }] } },
    { stories: { stories: [{ media: photo('p') }] } },
    [],
  ],
])('%s', (_why, fields, stored, mediaIds) => {
  const post: PublishPost = { id: '1', type: 'post', ...fields };
  const { mediasAction, entity } = plannerPostsUtils.extractMediasActionForPost(post);
  expect(entity).toStrictEqual({ ...post, ...stored, scheduleTimeHasPassed: false });
  expect(mediasAction?.payload.map(({ id }: MediaEntity) => id) ?? []).toEqual(mediaIds);
  expect(mediasAction?.type ?? mediasActions.addMany.type).toBe(mediasActions.addMany.type);
});

it('keeps of a group what went out', () => {
  const child = { type: 'post', postGroupId: 'g' } as const;
  const posts = [
    { ...child, id: 'sent', state: 'SENT' as const },
    { ...child, id: 'reminded', state: 'SENT_VIA_NOTIFICATION' as const },
    { ...child, id: 'draft', state: 'DRAFT' as const },
    { ...child, id: 'story', type: 'stories' as const },
    { ...child, id: 'other', postGroupId: 'h' },
  ];
  expect(plannerPostsUtils.splitPostGroupChildIds(posts, 'g')).toEqual({
    immutableHistoryIds: ['sent', 'reminded'],
    editablePostIds: ['draft'],
  });
});
