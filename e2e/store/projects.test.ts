import { engageInboxSectionRecentQuery } from '@/shared/utils/inboxQueries';
import type { StoreAction } from '@/store/core/actions';
import { associatedMessagesSelectors } from '@/store/engage/associatedMessages/slice';
import { conversationMessagesSelectors } from '@/store/engage/conversationMessages/slice';
import { conversationsSelectors } from '@/store/engage/conversations/slice';
import { projectSectionsActions } from '@/store/projects/projectSections/actions';
import { projectSectionsSelectors } from '@/store/projects/projectSections/slice';
import { projectsActions } from '@/store/projects/projects/actions';
import { projectsSelectors } from '@/store/projects/projects/slice';
import { approvalWorkflowsSelectors } from '@/store/publish/approvalWorkflows/slice';
import { categoriesActions } from '@/store/publish/categories/actions';
import { categoriesSelectors } from '@/store/publish/categories/slice';
import { plannerPostsActions } from '@/store/publish/plannerPosts/actions';
import { plannerPostsSelectors } from '@/store/publish/plannerPosts/slice';
import { rejectionReasonsActions } from '@/store/publish/rejectionReasons/actions';
import { rejectionReasonsSelectors } from '@/store/publish/rejectionReasons/slice';
import { urlShortnerDomainsActions } from '@/store/publish/urlShortnerDomains/actions';
import { urlShortnerDomainsSelectors } from '@/store/publish/urlShortnerDomains/slice';
import { type Live, startLive } from './live';
import { calendarDays } from './planner';

const AIKO = 'aiko@hoshino.example';
const EMMA = 'emma@hoshino.example';
const PROJECT = 'project_spring';

jest.setTimeout(60_000);

let live: Live;
beforeEach(async () => {
  live = await startLive();
});
afterEach(() => live.end());

const enter = async () => {
  const member = live.signIn(AIKO);
  await member.enter('space_world');
  const send = async (...actions: StoreAction[]) => {
    for (const action of actions) member.store.dispatch(action);
    await live.settle();
  };
  return { ...member, send };
};

const ofSection = (type: string) => ({ projectId: PROJECT, sectionId: `${PROJECT}_${type}` });

it('shows the posts and conversations of a project, and follows the one that is open', async () => {
  const { client, read, send } = await enter();
  await send(projectsActions.fetchActiveSpaceItems(), projectsActions.setCurrentItemId(PROJECT));
  expect(read(projectsSelectors.currentItemOrderedSections)).not.toHaveLength(0);

  const list = ofSection('list');
  const inbox = ofSection('engageInbox');
  await send(
    projectSectionsActions.fetchSectionPosts({
      ...list,
      ...calendarDays(),
      spaceId: 'space_world',
      type: 'list',
    }),
    projectSectionsActions.fetchSectionConversations({
      ...inbox,
      query: engageInboxSectionRecentQuery(),
      limit: 50,
    }),
  );
  const postIds = read(projectSectionsSelectors.postIdsBySectionId(list.sectionId));
  expect(postIds).not.toHaveLength(0);
  expect(read(plannerPostsSelectors.itemsByIds(postIds))).toHaveLength(postIds.length);
  const section = () => read(projectSectionsSelectors.engageInboxSectionById(inbox.sectionId))!;
  const [conversationId] = section().conversationIds;

  const thread = { ...inbox, conversationId };
  await send(
    projectSectionsActions.readSectionConversation(thread),
    projectSectionsActions.fetchSectionConversationMessages(thread),
    projectSectionsActions.syncSectionThreadInit(thread),
  );
  expect(section().thread).toMatchObject({ read: 'found', loading: false, failed: false });
  live.control.write(conversationId, { text: 'Are you still there?' });
  await live.pass(11_000);
  const [newest, older] = read(conversationMessagesSelectors.itemById(conversationId))!.messageIds;
  expect(live.world.messages.get(newest)?.text).toBe('Are you still there?');
  const judge = (sentiment: string) =>
    live.control.act(EMMA, `PUT /v1/messages/${older}`, { enrichments: { sentiment } });
  const judged = () => read(associatedMessagesSelectors.itemById(older))?.enrichments?.sentiment;
  await judge('NEGATIVE');
  await live.pass(1_000);
  expect(judged()).toBe('NEGATIVE');
  live.control.fault({ request: 'POST /v1/sections/*/messages', wait: 2_000, isCarriedOut: true });
  await send(projectSectionsActions.fetchSectionConversationMessages(thread));
  await judge('POSITIVE');
  await live.pass(3_000);
  expect(judged()).toBe('POSITIVE');

  const change = (changes: object) =>
    live.control.act(EMMA, `PATCH /v1/conversations/${conversationId}`, { ...changes, format: 'detailed' });
  const assignee = () => read(conversationsSelectors.itemById(conversationId))?.assignedTo?.id;
  const changeUnseen = async (sentiment: string, assignedTo: string) => {
    await judge(sentiment);
    await change({ assignedTo });
  };
  client.disconnect();
  await changeUnseen('MIXED', 'emma');
  client.connect();
  await live.pass(3_000);
  expect([judged(), assignee()]).toEqual(['MIXED', 'emma']);
  await send(projectSectionsActions.syncSectionThreadCancel(thread));
  await changeUnseen('NEGATIVE', 'oliver');
  await send(projectSectionsActions.syncSectionThreadInit(thread));
  await live.pass(3_000);
  expect([judged(), assignee()]).toEqual(['NEGATIVE', 'oliver']);

  await change({ assignedTo: null });
  await live.pass(10_000);
  expect(assignee()).toBeUndefined();
  await change({ state: 'CLOSE' });
  await live.pass(10_000);
  expect(section().conversationIds).not.toContain(conversationId);
  expect(live.control.mistakes).toEqual([]);
});

it('shows in the calendar of a project what was sent while the connection was lost', async () => {
  const { client, read, send } = await enter();
  const list = ofSection('list');
  await send(
    projectsActions.fetchActiveSpaceItems(),
    projectsActions.setCurrentItemId(PROJECT),
    projectsActions.setCurrentSection({ id: PROJECT, sectionId: list.sectionId }),
    plannerPostsActions.syncInit(),
    projectSectionsActions.fetchSectionPosts({
      ...list,
      spaceId: 'space_world',
      type: 'list',
      ...calendarDays(),
    }),
  );
  const posts = () =>
    read(plannerPostsSelectors.itemsByIds(read(projectSectionsSelectors.postIdsBySectionId(list.sectionId))));
  const { id } = posts().find(({ state }) => state === 'SCHEDULED')!;
  client.disconnect();
  await live.control.act(EMMA, `POST /v1/publish_posts/${id}/send_now`);
  await live.pass(10_000);
  client.connect();
  await live.pass(1_000);
  expect(posts().find((post) => post.id === id)?.state).toBe('SENT');
});

it('offers what a composed post needs of the space', async () => {
  const { read, send } = await enter();
  await send(
    categoriesActions.fetchActiveSpaceItems(),
    urlShortnerDomainsActions.fetchActiveSpaceItems(),
    rejectionReasonsActions.fetchActiveSpaceItems(),
  );
  for (const offered of [
    categoriesSelectors.active,
    urlShortnerDomainsSelectors.all,
    rejectionReasonsSelectors.all,
    approvalWorkflowsSelectors.active,
  ]) {
    expect(read<unknown[]>(offered)).not.toHaveLength(0);
  }
  expect(live.control.mistakes).toEqual([]);
});
