import { z } from 'zod';
import { found, Mistake, on, Refusal, type Visit } from '../contract';
import {
  contentMistake,
  lengthOfPost,
  type PostBody,
  postBody,
  violationsOf,
  visibility,
} from '../publish/bodies';
import {
  addStory,
  approve,
  mustHave,
  pendingApprovers,
  recall,
  reject,
  remove,
  sendNow,
  settle,
  tellPost,
  timesOf,
} from '../publish/life';
import { optionViolations } from '../publish/optionRules';
import { linkCardOf, mediasOf, shownContent, shownPost } from '../publish/shown';
import { spoken } from '../spoken';
import type { Content, Post } from '../world/publishRecords';
import { actorOf, isOffered, newId, type World } from '../world/world';
import { entityOf } from './entities';
import { openSpace } from './spaces';

export const openPost = ({ world, me }: Pick<Visit, 'world' | 'me'>, id: string) => {
  const post = found(world.posts.get(id), 'post');
  openSpace(world, me, post.spaceId);
  return post;
};

type Answer = Pick<Visit, 'world' | 'me' | 'clock'>;

export const shown = ({ world, me, clock }: Answer, post: Post) => shownPost(world, me, post, clock.now());
export const shownAll = (visit: Answer, posts: Post[]) => posts.map((post) => shown(visit, post));

const channelFor = (world: World, spaceId: string, id: string) =>
  found(
    world.channels.find((channel) => channel.id === id && isOffered(channel.spaceIds, spaceId)),
    'channel',
  );

/** What the body says, checked against its network. */
const read = (world: World, spaceId: string, body: PostBody) => {
  const channel = channelFor(world, spaceId, body.channelId);
  const contents: Content[] =
    body.type === 'post'
      ? [body.content as Content]
      : body.twitterThreads.posts.map(({ content }) => content as Content);
  const mistake = body.type === 'post' ? contentMistake(body.content, channel) : undefined;
  if (mistake) throw new Mistake(400, `This content is not one for ${channel.network}. ${mistake}`);
  if (body.type === 'twitterThreads' && channel.network !== 'twitter') {
    throw new Mistake(400, 'Only X has threads.');
  }
  for (const id of contents.flatMap(({ medias = [] }) => medias)) {
    found(
      world.medias.find((media) => media.id === id),
      'medium',
    );
  }
  const violations = contents.flatMap((content) => {
    if ((content.twitterOptions as { retweetTweet?: object } | undefined)?.retweetTweet) return [];
    const medias = mediasOf(world, content.medias);
    return [...violationsOf(content.text, medias, channel), ...optionViolations(content, medias, channel)];
  });
  if (body.scheduler.type === 'CATEGORY' && !body.scheduler.category) {
    violations.push('No category is chosen for the time of publishing.');
  }
  return { channel, contents, violations };
};

const shownViolations = ({ me }: Pick<Visit, 'me'>, violations: string[]) =>
  violations.map((text) => ({ title: spoken(text, me.language) }));

const refuseViolations = (visit: Pick<Visit, 'me'>, violations: string[]) => {
  if (violations.length === 0) return;
  throw new Refusal(400, violations[0], { violations: shownViolations(visit, violations) });
};

type Read = { body: PostBody; contents: Content[]; deliveryAt: string };

const fieldsOf = ({ body, contents, deliveryAt }: Read) => ({
  channelId: body.channelId,
  type: body.type,
  content: contents[0],
  parts: body.type === 'twitterThreads' ? contents : undefined,
  isDraft: body.isDraft,
  // Each further time has a post of its own.
  scheduler:
    body.scheduler.type === 'SCHEDULED'
      ? { type: 'SCHEDULED' as const, scheduled: deliveryAt }
      : body.scheduler,
  deliveryAt,
  approval: body.approval,
  name: body.name ?? null,
  icon: (body.icon as Post['icon']) ?? null,
  visibility: body.visibility ?? null,
  customFields: body.customFields ?? {},
  isDeliveryTypeNotification: body.type === 'post' && body.isDeliveryTypeNotification,
  mobileNotifyUsers: (body.type === 'post' && body.mobileNotifyUsers) || [],
});

const describe = (
  { world, realtime }: Pick<Visit, 'world' | 'realtime'>,
  post: Post,
  { tags, watchers }: PostBody,
) => {
  const entity = entityOf(world, post.id);
  if (tags) entity.taggings = tags.map((tagId) => ({ id: newId('tagging'), tagId }));
  if (watchers) entity.watchers = watchers;
  if (tags) realtime.tell('taggings', post);
  if (watchers) realtime.tell('watchers', { ...post, watchers });
};

const create = (visit: Visit, spaceId: string, body: PostBody): Post[] => {
  const { world, clock, me } = visit;
  const { channel, contents, violations } = read(world, spaceId, body);
  if (!body.isDraft) refuseViolations(visit, violations);
  return timesOf(visit, body.scheduler, channel.network).map((deliveryAt) => {
    const post = world.posts.add({
      ...fieldsOf({ body, contents, deliveryAt }),
      id: newId('post'),
      spaceId,
      state: 'DRAFT',
      isDeleted: false,
      publishedAt: null,
      approvedBy: [],
      step: 0,
      postGroupId: null,
      createdBy: me.id,
      createdAt: clock.iso(),
      updatedAt: clock.iso(),
      insights: null,
    });
    describe(visit, post, body);
    addStory(visit, post, { type: 'postCreated', actor: actorOf(me) });
    settle(visit, post);
    tellPost(visit, post);
    return post;
  });
};

const change = (visit: Visit<PostBody>) => {
  const post = openPost(visit, visit.params.id);
  mustHave(visit, post, 'canEdit');
  const { channel, contents, violations } = read(visit.world, post.spaceId, visit.body);
  if (!visit.body.isDraft) refuseViolations(visit, violations);
  const [deliveryAt] = timesOf(visit, visit.body.scheduler, channel.network);
  Object.assign(post, fieldsOf({ body: visit.body, contents, deliveryAt }));
  describe(visit, post, visit.body);
  addStory(visit, post, { type: 'postUpdated', actor: actorOf(visit.me) });
  settle(visit, post);
  tellPost(visit, post);
  return shown(visit, post);
};

const dayIn = (timezone: string) => {
  const format = new Intl.DateTimeFormat('en-CA', { timeZone: timezone, dateStyle: 'short' });
  return (post: Post) => format.format(new Date(post.publishedAt ?? post.deliveryAt ?? post.createdAt));
};

const day = z.string().regex(/^\d{4}-\d\d-\d\d$/);
export const dayRange = z.strictObject({ startDate: day, endDate: day, timezone: z.string() });

/** The posts of these days, as a calendar in this zone shows them. */
export const postsBetween = (posts: Post[], { startDate, endDate, timezone }: z.infer<typeof dayRange>) => {
  const toDay = dayIn(timezone);
  const timeOf = ({ publishedAt, deliveryAt }: Post) => publishedAt ?? deliveryAt ?? '';
  return posts
    .filter((post) => {
      const day = toDay(post);
      return day >= startDate && day <= endDate;
    })
    .sort((a, b) => (timeOf(a) < timeOf(b) ? -1 : timeOf(a) > timeOf(b) ? 1 : 0));
};

type ViewQuery = { includeAllDrafts?: string; includeAllApprovals?: string };
type View = (post: Post, visit: Pick<Visit, 'world' | 'me'>, query: ViewQuery) => boolean;

const VIEWS: Record<string, View> = {
  all: () => true,
  shared_with_me: ({ id }, { world, me }) => !!world.entities.get(id)?.watchers.includes(me.id),
  draft: (post, { me }, { includeAllDrafts }) =>
    post.state === 'DRAFT' && (includeAllDrafts === 'true' || post.createdBy === me.id),
  approval: (post, { world, me }, { includeAllApprovals }) =>
    post.state === 'APPROVAL' &&
    (includeAllApprovals === 'true' || pendingApprovers(world, post).includes(me.id)),
  rejected: ({ state }) => state === 'REJECTED',
  failed: ({ state }) => state === 'FAILED',
  recall: ({ state }) => state === 'RECALLED' || state === 'RECALLED_FROM_APPROVAL',
  past_reminder: ({ state }) => state === 'SENT_VIA_NOTIFICATION',
};

const flag = z.enum(['true', 'false']).optional();
const viewQuery = z.strictObject({
  skip: z.coerce.number().int().nonnegative(),
  limit: z.coerce.number().int().positive().max(100),
  sortBy: z.enum(['scheduledAt', 'updatedAt']),
  sortDir: z.enum(['ASC', 'DESC']),
  includeAllDrafts: flag,
  includeAllApprovals: flag,
});

const partial = z
  .strictObject({
    content: z.looseObject({ text: z.string() }),
    visibility: visibility.nullable(),
    customFields: z.record(z.string(), z.unknown()),
  })
  .partial();

const boosting = (visit: Visit<object>) => {
  const post = openPost(visit, visit.params.id);
  if (post.state !== 'SENT') throw new Refusal(400, 'Only a published post can be boosted.');
  addStory(visit, post, { type: 'postBoosted', actor: actorOf(visit.me) });
  tellPost(visit, post);
  return shown(visit, post);
};

const ids = z.strictObject({ postIds: z.array(z.string()).min(1) });

export const posts = [
  on('GET /v1/publish_posts/:id', {}, (visit) => shown(visit, openPost(visit, visit.params.id))),
  on(
    'POST /v1/spaces/:spaceId/publish_posts',
    { body: z.strictObject({ publishPosts: z.array(postBody).min(1) }) },
    (visit) => {
      const { id } = openSpace(visit.world, visit.me, visit.params.spaceId);
      for (const body of visit.body.publishPosts) {
        const { violations } = read(visit.world, id, body);
        if (!body.isDraft) refuseViolations(visit, violations);
      }
      const created = visit.body.publishPosts.flatMap((body) => create(visit as Visit, id, body));
      return { publishPosts: shownAll(visit, created) };
    },
  ),
  on(
    'POST /v1/spaces/:spaceId/publish_post_previews',
    { body: z.strictObject({ publishPosts: z.array(postBody) }) },
    ({ world, me, params, body }) => {
      const { id } = openSpace(world, me, params.spaceId);
      const all = body.publishPosts.map((one) => ({ one, ...read(world, id, one) }));
      return {
        publishPosts: all.map(({ one, channel, contents }) => ({
          type: one.type,
          channel: {
            id: channel.id,
            name: channel.name,
            username: channel.username,
            network: channel.network,
            icon: channel.icon,
            isTwitterLongFormEnabled: channel.isTwitterLongFormEnabled,
          },
          content: { ...shownContent(world, contents[0]), linkSettings: linkCardOf(contents[0]) },
          ...(one.type === 'twitterThreads' && {
            twitterThreads: { posts: contents.map((content) => ({ content: shownContent(world, content) })) },
          }),
          metadata: { textLength: lengthOfPost(contents[0].text, channel.network) },
        })),
        error: {
          violations: shownViolations(
            { me },
            all.flatMap(({ violations }) => violations),
          ),
        },
      };
    },
  ),
  on('PUT /v1/publish_posts/:id', { body: postBody }, change),
  on('PATCH /v1/publish_posts/:id', { body: partial }, (visit) => {
    const post = openPost(visit, visit.params.id);
    const { customFields, content, ...fields } = visit.body;
    if (content) mustHave(visit, post, 'canEdit');
    Object.assign(post, fields);
    post.content = { ...post.content, ...content };
    post.customFields = { ...post.customFields, ...customFields };
    tellPost(visit, post);
    return shown(visit, post);
  }),
  on('DELETE /v1/publish_posts/:id', {}, (visit) => {
    remove(visit, openPost(visit, visit.params.id));
    return {};
  }),
  on('POST /v1/publish_posts/:id/approve', {}, (visit) =>
    shown(visit, approve(visit, openPost(visit, visit.params.id))),
  ),
  on('POST /v1/publish_posts/:id/recall', {}, (visit) =>
    shown(visit, recall(visit, openPost(visit, visit.params.id))),
  ),
  on('POST /v1/publish_posts/:id/send_now', {}, (visit) =>
    shown(visit, sendNow(visit, openPost(visit, visit.params.id))),
  ),
  on(
    'POST /v1/publish_posts/:id/reject',
    { body: z.strictObject({ rejectionReason: z.string().min(1), text: z.string().nullish() }) },
    (visit) => {
      const { rejectionReason, text } = visit.body;
      return shown(visit, reject(visit, openPost(visit, visit.params.id), rejectionReason, text ?? null));
    },
  ),
  on('POST /v1/publish_posts/:id/facebook_boosting', { body: z.looseObject({}) }, boosting),
  on('POST /v1/publish_posts/:id/instagram_boosting', { body: z.looseObject({}) }, boosting),
  on('POST /v1/publish_posts_batch_delete', { body: ids }, (visit) => {
    for (const id of visit.body.postIds) mustHave(visit, openPost(visit, id), 'canDelete');
    for (const id of visit.body.postIds) remove(visit, openPost(visit, id));
    return {};
  }),
  on('POST /v1/publish_posts_batch_approve', { body: ids }, (visit) => {
    const approved = visit.body.postIds.map((id) => approve(visit, openPost(visit, id)));
    const groups = new Set(approved.flatMap(({ postGroupId }) => postGroupId ?? []));
    return { publishPosts: shownAll(visit, approved), postGroups: [...groups].map((id) => ({ id })) };
  }),
  on(
    'POST /v1/spaces/:spaceId/publish_posts_batch_tag',
    { body: ids.extend({ tags: z.array(z.string()) }) },
    (visit) => {
      const chosen = visit.body.postIds.map((id) => openPost(visit, id));
      for (const { id } of chosen) {
        const entity = entityOf(visit.world, id);
        const added = visit.body.tags.filter((tag) => !entity.taggings.some(({ tagId }) => tagId === tag));
        entity.taggings.push(...added.map((tagId) => ({ id: newId('tagging'), tagId })));
        visit.realtime.tell('taggings', entity);
      }
      return shownAll(visit, chosen);
    },
  ),
  on(
    'PATCH /v1/publish_posts_batch_update',
    { body: ids.extend({ customFields: z.record(z.string(), z.unknown()) }) },
    (visit) => {
      const chosen = visit.body.postIds.map((id) => openPost(visit, id));
      for (const post of chosen) {
        post.customFields = { ...post.customFields, ...visit.body.customFields };
        tellPost(visit, post);
      }
      return shownAll(visit, chosen);
    },
  ),
  on(
    'POST /v1/spaces/:spaceId/publish_posts_query',
    { body: dayRange.extend({ paginate: z.boolean().optional(), cursor: z.string().optional() }) },
    (visit) => {
      const { id } = openSpace(visit.world, visit.me, visit.params.spaceId);
      const all = postsBetween(
        visit.world.posts.where(({ spaceId }) => spaceId === id),
        visit.body,
      );
      return { data: shownAll(visit, all), meta: { hasMore: false, nextCursor: null } };
    },
  ),
  on(
    'GET /v1/spaces/:spaceId/planner_folders/planner_my_views/:viewId/posts',
    { query: viewQuery },
    (visit) => {
      const { id } = openSpace(visit.world, visit.me, visit.params.spaceId);
      const isIn = found(VIEWS[visit.params.viewId], 'view');
      const { skip, limit, sortBy, sortDir, ...query } = visit.query;
      const sign = sortDir === 'ASC' ? 1 : -1;
      const timeOf = (post: Post) =>
        (sortBy === 'updatedAt' ? post.updatedAt : (post.publishedAt ?? post.deliveryAt)) ?? '';
      const all = visit.world.posts
        .where((post) => post.spaceId === id && isIn(post, visit, query))
        .sort((a, b) => (timeOf(a).localeCompare(timeOf(b)) || a.id.localeCompare(b.id)) * sign);
      return { data: shownAll(visit, all.slice(skip, skip + limit)), meta: { count: all.length } };
    },
  ),
];
