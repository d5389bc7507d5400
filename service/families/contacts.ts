import { z } from 'zod';
import { found, on, Refusal, type Visit } from '../contract';
import { shownConversation } from '../inbox/shown';
import type { ChannelAssociation } from '../world/inboxRecords';
import { newId } from '../world/world';
import { openSpace } from './spaces';

const openContact = ({ world, me, params }: Pick<Visit, 'world' | 'me' | 'params'>) => {
  const contact = found(world.contacts.get(params.contactId), 'contact');
  openSpace(world, me, contact.spaceId);
  return contact;
};

/** The link of a customer's profile to one of our channels, if the network allows the change. */
const changeAssociation = (
  { world, me, params }: Pick<Visit, 'world' | 'me' | 'params'>,
  right: 'canBan' | 'canFollow',
  changes: Partial<ChannelAssociation>,
) => {
  const associations = world.contacts
    .all()
    .flatMap((contact) =>
      contact.profiles
        .filter(({ externalId }) => externalId === params.externalId)
        .flatMap((profile) => profile.channelAssociations.map((association) => ({ contact, association }))),
    );
  const { contact, association } = found(
    associations.find((one) => one.association.channelId === params.channelId),
    'profile',
  );
  openSpace(world, me, contact.spaceId);
  if (!association[right]) throw new Refusal(400, 'The network does not let you do this.');
  return Object.assign(association, changes);
};

export const contacts = [
  on('GET /v1/contacts/:contactId', {}, (visit) => openContact(visit)),
  on(
    'PUT /v1/contacts/:contactId',
    { body: z.strictObject({ name: z.string(), email: z.string(), phone: z.string() }).partial() },
    (visit) => Object.assign(openContact(visit), visit.body),
  ),
  on(
    'PATCH /v1/contacts/:contactId',
    { body: z.strictObject({ customFields: z.record(z.string(), z.unknown()) }) },
    (visit) => {
      const contact = openContact(visit);
      contact.customFields = { ...contact.customFields, ...visit.body.customFields };
      return contact;
    },
  ),
  on('PUT /v1/contacts/:contactId/tags', { body: z.strictObject({ tags: z.array(z.string()) }) }, (visit) => {
    const { id, spaceId } = openContact(visit);
    const taggings = visit.body.tags.map((tagId) => ({ id: newId('tagging'), tagId }));
    const entity = visit.world.entities.get(id);
    if (entity) entity.taggings = taggings;
    else
      visit.world.entities.add({ id, entityType: 'contact', spaceId, taggings, watchers: [], stories: [] });
    visit.realtime.tell('taggings', { id, spaceId });
    return openContact(visit);
  }),
  on(
    'GET /v1/contacts/:contactId/conversations',
    { query: z.strictObject({ format: z.literal('detailed') }) },
    (visit) => {
      const { id } = openContact(visit);
      const theirs = visit.world.conversations
        .where(({ contactIds }) => contactIds.includes(id))
        .sort((a, b) => b.updatedAt.localeCompare(a.updatedAt));
      return { data: theirs.map((one) => shownConversation(visit.world, visit.me, one)), meta: {} };
    },
  ),
  on(
    'POST /v1/channels/:channelId/profile/:externalId/ban',
    { body: z.strictObject({ isBanned: z.boolean() }) },
    (visit) => {
      const { isBanned } = visit.body;
      const bannedBy = { bannedBy: { name: visit.me.name }, bannedAt: visit.clock.iso() };
      return changeAssociation(visit, 'canBan', { isBanned, bannedBy: isBanned ? bannedBy : undefined });
    },
  ),
  on(
    'POST /v1/channels/:channelId/profile/:externalId/follow',
    { body: z.strictObject({ isFollowing: z.boolean() }) },
    (visit) => changeAssociation(visit, 'canFollow', visit.body),
  ),
];
