import { z } from 'zod';
import { found, Mistake, on } from '../contract';
import { CITIES } from '../world/talk';
import { openOrganization } from './organizations';
import { openPost } from './posts';
import { openSpace } from './spaces';

/** What the composer offers: categories, workflows, reasons, places, boards, and posts to refer to. */

const search = z.strictObject({
  q: z.string(),
  channels: z.union([z.string(), z.array(z.string())]).optional(),
});

const places = (q: string) =>
  [...CITIES.en, ...CITIES.ja]
    .filter((city) => city.toLowerCase().includes(q.toLowerCase()))
    .map((name) => ({ id: `place_${name}`, name, singleLineLocation: `${name}, Hoshino Tea` }));

const locationSearch = (network: string) =>
  on(
    `GET /v1/spaces/:spaceId/${network}_location_search`,
    { query: search },
    ({ world, me, params, query }) => {
      openSpace(world, me, params.spaceId);
      return { data: places(query.q) };
    },
  );

export const compose = [
  on('GET /v1/spaces/:spaceId/publish_categories', {}, ({ world, me, params }) => {
    const { id } = openSpace(world, me, params.spaceId);
    return { data: world.categories.where(({ spaceId }) => spaceId === id), meta: {} };
  }),
  on('GET /v1/organizations/:organizationId/message_approval_workflows', {}, ({ world, me, params }) => {
    const { id } = openOrganization(world, me, params.organizationId);
    return { data: world.approvalWorkflows.where(({ organizationId }) => organizationId === id), meta: {} };
  }),
  on('GET /v1/message_approval_workflows/:workflowId', {}, ({ world, me, params }) => {
    const workflow = found(world.approvalWorkflows.get(params.workflowId), 'workflow');
    openOrganization(world, me, workflow.organizationId);
    return workflow;
  }),
  on(
    'GET /v1/organizations/:organizationId/publish_rejection_reasons',
    { query: z.looseObject({}) },
    ({ world, me, params, query }) => {
      openOrganization(world, me, params.organizationId);
      // Lists are written as "spaceIds[]=a" or "spaceIds=a&spaceIds=b", as each client likes.
      const [[name, value] = ['', ''], ...others] = Object.entries(query);
      if (!/^spaceIds(\[\d*\])?$/.test(name) || others.some(([other]) => !other.startsWith('spaceIds'))) {
        throw new Mistake(400, 'The reasons of which spaces?');
      }
      const spaceIds = [value, ...others.map(([, other]) => other)].flat() as string[];
      for (const id of spaceIds) openSpace(world, me, id);
      const lists = spaceIds.map((id) => [id, world.rejectionReasons.where(({ spaceId }) => spaceId === id)]);
      return { data: Object.fromEntries(lists) };
    },
  ),
  locationSearch('facebook'),
  locationSearch('threads'),
  locationSearch('tiktok'),
  on('GET /v1/pinterest/:channelId/boards', {}, ({ params }) => ({
    data: ['Tea tables', 'Recipes', 'Ceramics'].map((name, index) => ({
      id: `${params.channelId}_board_${index}`,
      name,
    })),
  })),
  on(
    'GET /v1/spaces/:spaceId/publish_post_attached_post',
    { query: z.strictObject({ messageId: z.string(), postId: z.string(), tweetLink: z.string() }).partial() },
    (visit) => {
      const { world, me, params, query } = visit;
      openSpace(world, me, params.spaceId);
      if (query.messageId) {
        const message = found(world.messages.get(query.messageId), 'message');
        const contact = world.contacts.get(message.contactId ?? '');
        const channel = world.channels.find(({ id }) => id === message.channelId);
        return {
          network: channel?.network ?? 'twitter',
          text: message.text,
          attachments: message.attachments ?? [],
          user: {
            name: contact?.name ?? channel?.name,
            username: contact?.profiles[0].username ?? channel?.username,
            picture: contact?.picture ?? null,
          },
          createdAt: message.createdAt,
          medias: [],
          permalink: `https://network.example/${message.id}`,
        };
      }
      if (query.postId) {
        const post = openPost(visit, query.postId);
        const channel = world.channels.find(({ id }) => id === post.channelId)!;
        return {
          network: channel.network,
          text: post.content.text,
          attachments: [],
          user: { name: channel.name, username: channel.username, picture: null },
          createdAt: post.createdAt,
          medias: [],
          permalink: `https://${channel.network}.example/${post.id}`,
        };
      }
      const [, username, id] = found(
        /([\w]+)\/status\/(\d+)/.exec(query.tweetLink ?? '') ?? undefined,
        'tweet',
      );
      return {
        network: 'twitter',
        text: 'The kettle is on.',
        attachments: [],
        user: { name: username, username, picture: null },
        createdAt: '2026-11-03T09:30:00.000Z',
        medias: [],
        permalink: `https://twitter.example/${username}/status/${id}`,
      };
    },
  ),
];
