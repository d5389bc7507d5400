import { z } from 'zod';
import { found, on, type Visit } from '../contract';
import { approve, mustHave, recall, reject, remove, rightsOf, tellPost } from '../publish/life';
import { postsOfGroup, shownGroup } from '../publish/shown';
import type { PostGroup } from '../world/publishRecords';
import { shownAll } from './posts';
import { openSpace } from './spaces';

const open = ({ world, me, params }: Pick<Visit, 'world' | 'me' | 'params'>) => {
  const group = found(world.postGroups.get(params.id), 'post group');
  openSpace(world, me, group.spaceId);
  return group;
};

type Right = keyof ReturnType<typeof rightsOf>;

const childrenWith = (visit: Pick<Visit, 'world' | 'me'>, { id }: PostGroup, right: Right) =>
  postsOfGroup(visit.world, id).filter((post) => rightsOf(visit, post)[right]);

const changed = (visit: Pick<Visit, 'world' | 'me' | 'clock'>, group: PostGroup) => {
  group.updatedAt = visit.clock.iso();
  return shownGroup(visit.world, visit.me, group);
};

const some = z.strictObject({ postIds: z.array(z.string()).optional() });

export const postGroups = [
  on('GET /v1/post_groups/:id', {}, (visit) => shownGroup(visit.world, visit.me, open(visit))),
  on('GET /v1/post_groups/:id/posts', {}, (visit) => ({
    data: shownAll(visit, postsOfGroup(visit.world, open(visit).id)),
  })),
  on(
    'PATCH /v1/post_groups/:id',
    {
      body: z
        .strictObject({ name: z.string().nullable(), customFields: z.record(z.string(), z.unknown()) })
        .partial(),
    },
    (visit) => changed(visit, Object.assign(open(visit), visit.body)),
  ),
  on('DELETE /v1/post_groups/:id', {}, (visit) => {
    const group = open(visit);
    for (const post of childrenWith(visit, group, 'canEdit')) remove(visit, post);
    for (const post of postsOfGroup(visit.world, group.id)) {
      post.postGroupId = null;
      tellPost(visit, post);
    }
    visit.world.postGroups.remove(group.id);
    return {};
  }),
  on('POST /v1/post_groups/:id/approve_all', {}, (visit) => {
    const group = open(visit);
    const approved = childrenWith(visit, group, 'canApprove').map((post) => approve(visit, post));
    return { postGroup: changed(visit, group), publishPosts: shownAll(visit, approved) };
  }),
  on(
    'POST /v1/post_groups/:id/reject',
    { body: z.strictObject({ rejectionReason: z.string(), text: z.string().nullish() }) },
    (visit) => {
      const group = open(visit);
      const { rejectionReason, text } = visit.body;
      for (const post of childrenWith(visit, group, 'canApprove'))
        reject(visit, post, rejectionReason, text ?? null);
      return changed(visit, group);
    },
  ),
  on('POST /v1/post_groups/:id/recall', {}, (visit) => {
    const group = open(visit);
    for (const post of childrenWith(visit, group, 'canRecall')) recall(visit, post);
    return changed(visit, group);
  }),
  on('POST /v1/post_groups/:id/posts_delete', { body: some }, (visit) => {
    const group = open(visit);
    const all = postsOfGroup(visit.world, group.id);
    const chosen = all.filter(({ id }) => !visit.body.postIds || visit.body.postIds.includes(id));
    for (const post of chosen) mustHave(visit, post, 'canDelete');
    for (const post of chosen) remove(visit, post);
    return { deletedPosts: chosen.map(({ id }) => id) };
  }),
  on('POST /v1/post_groups/:id/posts_evict', { body: some.required() }, (visit) => {
    const chosen = postsOfGroup(visit.world, open(visit).id).filter(({ id }) =>
      visit.body.postIds.includes(id),
    );
    for (const post of chosen) {
      post.postGroupId = null;
      tellPost(visit, post);
    }
    return { evictedPosts: chosen.map(({ id }) => id) };
  }),
];
