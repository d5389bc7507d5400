import { z } from 'zod';
import { found, Mistake, on, Refusal } from '../contract';
import { openOrganization } from './organizations';
import { openPost } from './posts';
import { openSpace } from './spaces';

/** What the composer offers: categories, workflows, reasons, and what a post can start from. */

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
  on('GET /v1/calendar_events/:eventId', {}, ({ world, params, clock }) => {
    if (params.eventId !== 'event_tea_day') throw new Refusal(404, 'This event does not exist.');
    const { id, name } = world.users[1];
    return {
      id: params.eventId,
      calendarId: 'calendar_world',
      name: 'International Tea Day',
      description: 'One bowl for everybody who comes in.',
      start: { date: clock.iso().slice(0, 10) },
      medias: world.medias.slice(0, 1),
      tags: [],
      taggings: [],
      createdBy: { id, name },
    };
  }),
  on('GET /v1/publish_feed_items/:itemId', {}, ({ params }) => {
    if (params.itemId !== 'feed_news') throw new Refusal(404, 'This article does not exist.');
    return {
      id: params.itemId,
      link: 'https://news.example/tea-houses',
      title: 'Seven tea houses worth a detour',
      description: 'From Uji to Bristol.',
      author: 'The Kettle',
    };
  }),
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
