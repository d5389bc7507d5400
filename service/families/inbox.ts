import { z } from 'zod';
import { found, on, type Visit } from '../contract';
import { shownConversation } from '../inbox/shown';
import { type Order, toPage } from '../table';
import type { Conversation, InboxFolder } from '../world/inboxRecords';
import { bulkChange, changeMany, openConversation, STATE } from './conversations';
import { openSpace } from './spaces';

const seconds = z.number().int().positive();

const listing = {
  state: STATE.optional(),
  sortDir: z.enum(['ASC', 'DESC']).optional(),
  sortBy: z.enum(['updatedAt', 'lastRepliedAt', 'waitingSince', 'priority']).optional(),
  q: z.string().optional(),
  startDate: seconds.optional(),
  endDate: seconds.optional(),
  limit: z.number().int().min(1).max(100).optional(),
};

const pageRequest = z.strictObject({
  ...listing,
  limit: z.number().int().min(1).max(100),
  before: z.string().optional(),
  after: z.string().optional(),
  format: z.literal('detailed'),
});

type Listing = z.infer<z.ZodObject<typeof listing>>;

const LATER = '~';

/** What a list is sorted by. Conversations without the time stand at the end. */
const SORTS: Record<string, (conversation: Conversation) => string> = {
  updatedAt: ({ updatedAt }) => updatedAt,
  lastRepliedAt: ({ lastRepliedAt }) => lastRepliedAt ?? '',
  waitingSince: ({ waitingSince }) => waitingSince ?? LATER,
  priority: ({ isPriority, updatedAt }) => `${isPriority ? 1 : 0} ${updatedAt}`,
};

const orderOf = (
  place: string,
  { sortBy = 'updatedAt', sortDir = 'DESC', state }: Listing,
): Order<Conversation> => ({
  name: `${place} ${state ?? ''} ${sortBy} ${sortDir}`,
  by: SORTS[sortBy],
  isDescending: sortDir === 'DESC',
});

type Here = Pick<Visit, 'world' | 'me'>;

const textOf = ({ world }: Here, { title, contactIds, messageIds }: Conversation) =>
  [
    title,
    ...contactIds.map((id) => world.contacts.get(id)?.name),
    ...messageIds.map((id) => world.messages.get(id)?.text),
  ]
    .join(' ')
    .toLowerCase();

/** The first and last moment of a listing, which asks in seconds. */
const momentsOf = ({ startDate, endDate }: Pick<Listing, 'startDate' | 'endDate'>) => ({
  from: startDate ? new Date(startDate * 1000).toISOString() : '',
  to: endDate ? new Date(endDate * 1000 + 999).toISOString() : LATER,
});

type Wanted = Pick<Listing, 'state' | 'q'> & { from: string; to: string };

const matching = (
  here: Here,
  spaceId: string,
  { state, from, to, q }: Wanted,
  holds?: InboxFolder['holds'],
) => {
  const { world, me } = here;
  const isWatched = (id: string) => !!world.entities.get(id)?.watchers.includes(me.id);
  return world.conversations.where(
    (conversation) =>
      conversation.spaceId === spaceId &&
      (!state || conversation.state === state) &&
      conversation.updatedAt >= from &&
      conversation.updatedAt <= to &&
      (!holds || holds(conversation, me.id, isWatched)) &&
      (!q || textOf(here, conversation).includes(q.toLowerCase())),
  );
};

const openFolder = ({ world, me, params }: Here & Pick<Visit, 'params'>) => {
  openSpace(world, me, params.spaceId);
  return found(
    world.inboxFolders.find(({ id, spaceId }) => id === params.id && spaceId === params.spaceId),
    'folder',
  );
};

const listed = (visit: Visit<z.infer<typeof pageRequest>>, place: string, folder?: InboxFolder) => {
  const { params, body } = visit;
  const rows = matching(visit, params.spaceId, { ...body, ...momentsOf(body) }, folder?.holds);
  return pageOf(visit, rows, `${params.spaceId} ${place}`, body);
};

const pageOf = (
  { world, me }: Here,
  rows: Conversation[],
  place: string,
  request: Listing & { limit: number; before?: string; after?: string },
) => {
  const { data, meta } = toPage(rows, orderOf(place, request), request);
  return { data: data.map((conversation) => shownConversation(world, me, conversation)), meta };
};

/** How the inbox section of a project asks: with moments instead of seconds, and only for what is older. */
export const sectionListing = z.strictObject({
  state: STATE,
  sortDir: listing.sortDir,
  sortBy: listing.sortBy,
  startDate: z.iso.datetime(),
  endDate: z.iso.datetime(),
  limit: z.number().int().min(1).max(100),
  after: z.string().optional(),
  format: z.literal('detailed'),
});

export const listSection = (
  visit: Visit<z.infer<typeof sectionListing>>,
  { id, spaceId }: { id: string; spaceId: string },
  holds: InboxFolder['holds'],
) => {
  const { startDate, endDate, ...request } = visit.body;
  const rows = matching(visit, spaceId, { state: request.state, from: startDate, to: endDate }, holds);
  return pageOf(visit, rows, id, request);
};

const counted = z
  .strictObject({
    startDate: z.coerce.number().int(),
    endDate: z.coerce.number().int(),
    isUnread: z.literal('true'),
  })
  .partial();

const shownItem = ({ id, name, icon, system, customNavFolderId }: InboxFolder) => ({
  id,
  name,
  icon,
  entityType: system,
  systemNavFolderId: system,
  customNavFolderId: customNavFolderId ?? null,
});

const SYSTEM_FOLDERS: [InboxFolder['system'], en: string, ja: string, icon: string][] = [
  ['engageInboxView', 'Views', 'ビュー', '🔭'],
  ['engageInbox', 'Shared inboxes', '共有受信トレイ', '📮'],
  ['brandKeyword', 'Keywords', 'キーワード', '🔎'],
];

/** The folders of the inbox: the member's own views first, then the team's folders, then those of the system. */
const inboxTree = ({ world, me, params }: Visit) => {
  const all = world.inboxFolders.filter(({ spaceId }) => spaceId === params.spaceId);
  const items = (test: (folder: InboxFolder) => boolean) => all.filter(test).map(shownItem);
  return [
    {
      id: 'engageRoot',
      kind: 'ROOT',
      name: '',
      icon: null,
      accepts: [],
      items: items(({ system }) => system === 'engageRoot'),
    },
    ...world.customFolders
      .where(({ spaceId, navArea }) => spaceId === params.spaceId && navArea === 'engage')
      .map(({ id, name, icon }) => ({
        id,
        kind: 'CUSTOM',
        name,
        icon,
        accepts: ['engageInboxView', 'engageInbox', 'brandKeyword'],
        items: items(({ customNavFolderId }) => customNavFolderId === id),
      })),
    ...SYSTEM_FOLDERS.map(([system, en, ja, emoji]) => ({
      id: system,
      kind: 'SYSTEM',
      name: me.language === 'ja' ? ja : en,
      icon: { type: 'emoji', emoji },
      accepts: [system],
      items: items((folder) => folder.system === system && !folder.customNavFolderId),
    })),
  ];
};

const macroTree = ({ world, params }: Visit) => [
  {
    id: 'macroDefault',
    kind: 'SYSTEM',
    name: '',
    icon: null,
    accepts: ['macro'],
    items: world.macros
      .where(({ spaceId }) => spaceId === params.spaceId)
      .map(({ id, name, icon, customNavFolderId }) => ({
        id,
        name,
        icon,
        entityType: 'macro',
        systemNavFolderId: 'macroDefault',
        customNavFolderId,
      })),
  },
];

export const inbox = [
  on('GET /v1/spaces/:spaceId/nav_folders/:navArea', {}, (visit) => {
    openSpace(visit.world, visit.me, visit.params.spaceId);
    const trees: Record<string, (visit: Visit) => object[]> = { engage: inboxTree, macro: macroTree };
    return { data: found(trees[visit.params.navArea], 'area')(visit as Visit), meta: {} };
  }),
  on(
    'GET /v1/spaces/:spaceId/engage/nav_folder_items/conversation_open_count',
    { query: counted.optional() },
    (visit) => {
      const { world, me, params, query } = visit;
      openSpace(world, me, params.spaceId);
      const { isUnread, ...dates } = query ?? {};
      const isWatched = (id: string) => !!world.entities.get(id)?.watchers.includes(me.id);
      const open = matching(visit, params.spaceId, { state: 'OPEN', ...momentsOf(dates) }).filter(
        ({ readBy }) => !isUnread || !readBy.has(me.id),
      );
      const folders = world.inboxFolders.filter(({ spaceId }) => spaceId === params.spaceId);
      const counts = folders.map(({ id, holds }) => [
        id,
        open.filter((conversation) => holds(conversation, me.id, isWatched)).length,
      ]);
      return { data: Object.fromEntries(counts) };
    },
  ),
  on('POST /v1/spaces/:spaceId/engage/nav_folder_items/:id/conversations', { body: pageRequest }, (visit) =>
    listed(visit, visit.params.id, openFolder(visit)),
  ),
  on('POST /v1/spaces/:spaceId/engage_conversations_search', { body: pageRequest }, (visit) => {
    openSpace(visit.world, visit.me, visit.params.spaceId);
    return listed(visit, `search ${visit.body.q}`);
  }),
  on(
    'POST /v1/spaces/:spaceId/engage/nav_folder_items/:id/bulk_action',
    { body: z.strictObject({ conversationIds: z.array(z.string()).optional(), ...listing, ...bulkChange }) },
    (visit) => {
      const folder = openFolder(visit);
      const { conversationIds, state, sortDir, sortBy, q, startDate, endDate, limit, ...change } = visit.body;
      const chosen = conversationIds
        ? conversationIds.map((id) => openConversation(visit.world, visit.me, id))
        : matching(
            visit,
            visit.params.spaceId,
            { state, q, ...momentsOf({ startDate, endDate }) },
            folder.holds,
          );
      return changeMany(visit as Visit, chosen, change);
    },
  ),
];
