import { z } from 'zod';
import { found, on, Refusal } from '../contract';
import { actorOf, type Entity, newId, type Story, type User, type World } from '../world/world';
import { openSpace } from './spaces';

/** The tags, watchers and activity of any record: a conversation, a message, a contact, a post. */
export const entityOf = (world: World, id: string): Entity => {
  const held = world.entities.get(id);
  if (held) return held;
  const owners = {
    conversation: world.conversations,
    message: world.messages,
    contact: world.contacts,
    publishPost: world.posts,
    postGroup: world.postGroups,
    asset: world.assets,
  };
  const [entityType, table] = found(Object.entries(owners).find(([, one]) => one.get(id)));
  const { spaceId } = table.get(id)!;
  return world.entities.add({ id, entityType, spaceId, taggings: [], watchers: [], stories: [] });
};

const openEntity = (world: World, me: User, entityId: string) => {
  const entity = entityOf(world, entityId);
  openSpace(world, me, entity.spaceId);
  return entity;
};

/** A mention is written as the id of a member or group in braces, and shown by its name. */
const tagsOf = (world: World, text: string) =>
  [...text.matchAll(/\{([^{}]*)\}/g)].flatMap(({ 0: part, 1: id, index }) => {
    const named =
      world.users.find((user) => user.id === id) ?? world.userGroups.find((group) => group.id === id);
    const offset = [...text.slice(0, index)].length;
    return named ? [{ offset, length: [...part].length, text: part, displayText: `@${named.name}` }] : [];
  });

const shownStory = (world: World, story: Story): Story =>
  story.text === undefined ? story : { ...story, textTags: tagsOf(world, story.text) };

const openStory = (world: World, me: User, storyId: string) => {
  const holder = found(
    world.entities.all().find(({ stories }) => stories.some(({ id }) => id === storyId)),
    'comment',
  );
  openEntity(world, me, holder.id);
  return { entity: holder, story: holder.stories.find(({ id }) => id === storyId)! };
};

const reaction = z.record(z.string(), z.string());

export const entities = [
  on('GET /v1/entity/:entityId/tags', {}, ({ world, me, params }) => ({
    data: openEntity(world, me, params.entityId).taggings,
    meta: {},
  })),
  on(
    'POST /v1/entity/:entityId/tags',
    { body: z.strictObject({ tags: z.array(z.string()) }) },
    ({ world, me, params, body, realtime }) => {
      const entity = openEntity(world, me, params.entityId);
      for (const tagId of body.tags)
        found(
          world.tags.find(({ id }) => id === tagId),
          'tag',
        );
      entity.taggings = body.tags.map((tagId) => ({ id: newId('tagging'), tagId }));
      realtime.tell('taggings', entity);
      return { data: entity.taggings };
    },
  ),
  on(
    'GET /v1/entity/:entityId/watchers',
    {},
    ({ world, me, params }) => openEntity(world, me, params.entityId).watchers,
  ),
  on(
    'POST /v1/entity/:entityId/watchers',
    { body: z.strictObject({ watchers: z.array(z.string()) }) },
    ({ world, me, params, body, realtime }) => {
      const entity = openEntity(world, me, params.entityId);
      entity.watchers = body.watchers;
      realtime.tell('watchers', entity);
      return entity.watchers;
    },
  ),
  on(
    'GET /v1/entity/:entityId/stories',
    { query: z.strictObject({ limit: z.coerce.number().int().positive() }) },
    ({ world, me, params, query }) => ({
      data: openEntity(world, me, params.entityId)
        .stories.slice(-query.limit)
        .map((story) => shownStory(world, story)),
      meta: {},
    }),
  ),
  on('GET /v1/entity/:entityId/stories/:storyId', {}, ({ world, me, params }) => {
    const { stories } = openEntity(world, me, params.entityId);
    return shownStory(
      world,
      found(
        stories.find(({ id }) => id === params.storyId),
        'comment',
      ),
    );
  }),
  on(
    'POST /v1/entity/:entityId/stories',
    { body: z.strictObject({ text: z.string(), medias: z.array(z.unknown()).optional() }) },
    ({ world, clock, me, params, body, realtime }) => {
      const entity = openEntity(world, me, params.entityId);
      const story: Story = {
        id: newId('story'),
        type: 'commentAdded',
        entity: entity.id,
        actor: actorOf(me),
        createdAt: clock.iso(),
        text: body.text,
        attachments: body.medias ?? [],
        external: false,
        reactions: [],
      };
      entity.stories.push(story);
      realtime.tell('storyNew', { ...entity, story: story.id });
      return shownStory(world, story);
    },
  ),
  on(
    'PUT /v1/stories/:storyId',
    { body: z.strictObject({ text: z.string(), external: z.boolean() }).partial() },
    ({ world, me, params, body, realtime }) => {
      const { entity, story } = openStory(world, me, params.storyId);
      Object.assign(story, body);
      realtime.tell('story', { ...entity, story: story.id });
      return shownStory(world, story);
    },
  ),
  on('DELETE /v1/stories/:storyId', {}, ({ world, me, params, realtime }) => {
    const { entity, story } = openStory(world, me, params.storyId);
    if (story.actor?.userId !== me.id) throw new Refusal(403, 'Only its author can delete a comment.');
    entity.stories = entity.stories.filter((other) => other !== story);
    realtime.tell('storyGone', { ...entity, story: story.id });
    return {};
  }),
  on(
    'POST /v1/stories_query',
    { body: z.strictObject({ entityIds: z.array(z.string()) }) },
    ({ world, me, body }) => ({
      data: Object.fromEntries(body.entityIds.map((id) => [id, openEntity(world, me, id).stories])),
    }),
  ),
  on('POST /v1/entity/:storyId/reactions', { body: reaction }, ({ world, me, params, body }) => {
    const { story } = openStory(world, me, params.storyId);
    story.reactions = [...(story.reactions ?? []), body];
    return story.reactions;
  }),
  on('DELETE /v1/entity/:storyId/reactions', { query: reaction }, ({ world, me, params, query }) => {
    const { story } = openStory(world, me, params.storyId);
    const isRemoved = (one: Record<string, string>) =>
      Object.entries(query).every(([key, value]) => one[key] === value);
    story.reactions = (story.reactions ?? []).filter((one) => !isRemoved(one));
    return story.reactions;
  }),
];
