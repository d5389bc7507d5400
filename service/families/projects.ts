import { z } from 'zod';
import { found, on, type Visit } from '../contract';
import { shownConversation } from '../inbox/shown';
import type { Section } from '../world/publishRecords';
import { threadPage, threadRequest } from './conversations';
import { listSection, sectionListing } from './inbox';
import { dayRange, postsBetween, shownAll } from './posts';
import { openSpace } from './spaces';

const open = ({ world, me, params }: Pick<Visit, 'world' | 'me' | 'params'>) => {
  const project = found(world.projects.get(params.projectId), 'project');
  openSpace(world, me, project.spaceId);
  return project;
};

const openSection = ({ world, me, params }: Pick<Visit, 'world' | 'me' | 'params'>) => {
  const project = found(
    world.projects.all().find(({ sections }) => sections.some(({ id }) => id === params.sectionId)),
    'section',
  );
  openSpace(world, me, project.spaceId);
  return { project, section: project.sections.find(({ id }) => id === params.sectionId)! };
};

/** The conversations of the inbox at which the section points. */
const isInSection =
  ({ engageInbox }: Section) =>
  ({ engageInboxId }: { engageInboxId: string | null }) =>
    !!engageInbox?.engageInboxId && engageInboxId === engageInbox.engageInboxId;

const openSectionConversation = (visit: Pick<Visit, 'world' | 'me' | 'params'>) => {
  const { section } = openSection(visit);
  const conversation = found(visit.world.conversations.get(visit.params.conversationId), 'conversation');
  return found(isInSection(section)(conversation) ? conversation : undefined, 'conversation');
};

export const projects = [
  on('GET /v1/spaces/:spaceId/projects', {}, ({ world, me, params }) => {
    const { id } = openSpace(world, me, params.spaceId);
    return { data: world.projects.where(({ spaceId }) => spaceId === id), meta: {} };
  }),
  on('GET /v1/projects/:projectId', {}, (visit) => open(visit)),
  on('POST /v1/sections/:sectionId/posts', { body: dayRange }, (visit) => {
    const { project, section } = openSection(visit);
    const { world } = visit;
    const channels = project.dataSources.flatMap(
      (id) => world.channelGroups.find((group) => group.id === id)?.channels ?? [id],
    );
    const isGrid = section.type === 'instagramGrid';
    const all = world.posts.where(
      ({ spaceId, channelId, state }) =>
        spaceId === project.spaceId &&
        channels.includes(channelId) &&
        (section.type !== 'approval' || state === 'APPROVAL') &&
        (!isGrid || world.channels.find(({ id }) => id === channelId)?.network === 'instagram'),
    );
    return { data: shownAll(visit, postsBetween(all, visit.body)) };
  }),
  on('POST /v1/sections/:sectionId/conversations', { body: sectionListing }, (visit) => {
    const { project, section } = openSection(visit);
    return listSection(visit, { id: section.id, spaceId: project.spaceId }, isInSection(section));
  }),
  on(
    'GET /v1/sections/:sectionId/conversations/:conversationId',
    { query: z.strictObject({ read: z.literal('true'), format: z.literal('detailed') }) },
    (visit) => {
      const conversation = openSectionConversation(visit);
      conversation.readBy.add(visit.me.id);
      return shownConversation(visit.world, visit.me, conversation, true);
    },
  ),
  on(
    'POST /v1/sections/:sectionId/conversations/:conversationId/messages',
    { body: threadRequest },
    (visit) => threadPage(visit, openSectionConversation(visit)),
  ),
];
