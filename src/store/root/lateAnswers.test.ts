/*
 * Checks for the slices of the store that an answer which arrives after the member has moved on
 * does not land where it no longer belongs. A table names, per slice, the requests that fill it
 * and whether their records belong to one space; a text instead of rows explains why there is
 * nothing to try. The rows are flattened into cases, and each case plays the same request four
 * times in a fresh workspace: with no move, after a move within the organization, after the local
 * storage is cleared, and after a move to another organization.
 */
import type { StoreAction } from '../core/actions';
import type { RootState } from '../core/rootState';
import { associatedMessagesActions } from '../engage/associatedMessages/actions';
import { contactConversationsActions } from '../engage/contactConversations/actions';
import { contactsActions } from '../engage/contacts/actions';
import { conversationMessagesActions } from '../engage/conversationMessages/actions';
import { conversationSummaryActions } from '../engage/conversationSummary/actions';
import { conversationsActions } from '../engage/conversations/actions';
import { engageFoldersActions } from '../engage/engageFolders/actions';
import { inboxConversationsActions } from '../engage/inboxConversations/actions';
import { macrosActions } from '../engage/macros/actions';
import { navFoldersActions } from '../engage/navFolders/actions';
import { assetsActions } from '../projects/assets/actions';
import { projectSectionsActions } from '../projects/projectSections/actions';
import { projectsActions } from '../projects/projects/actions';
import { categoriesActions } from '../publish/categories/actions';
import { plannerPostsActions } from '../publish/plannerPosts/actions';
import { plannerViewsActions } from '../publish/plannerViews/actions';
import { rejectionReasonsActions } from '../publish/rejectionReasons/actions';
import { urlShortnerDomainsActions } from '../publish/urlShortnerDomains/actions';
import { entityStoriesActions } from '../workspace/entityStories/actions';
import { entityTaggingsActions } from '../workspace/entityTaggings/actions';
import { entityWatchersActions } from '../workspace/entityWatchers/actions';
import { membersActions } from '../workspace/members/actions';
import { spacesActions } from '../workspace/spaces/actions';
import { userActions } from '../workspace/user/actions';
import { epicBindings } from './rootEpic';
import { slices } from './slices';
import { createTestWorkspace } from './workspaceForTests';

/**
 * As the key of the table's Record, it makes the compiler ask for an entry when a slice is added
 * to the state, and refuse one for a slice that is gone.
 */
type SliceName = keyof RootState;

/**
 * A row is played in the order held, start, switch, answer. What is held must not contain the text
 * "late", since finding that text in the slice is how the test knows that the answer has landed.
 */
interface LateAnswer {
  /** What the answer changes, where it adds nothing. */
  held?: StoreAction;
  /** What asks for it; absent where choosing a space does. */
  start?: StoreAction | StoreAction[];
  /**
   * Service and method joined by a dot, the name under which the test looks up waiting calls and
   * answers them.
   */
  request: string;
  /**
   * Must leave the text "late" somewhere in the slice, as a value or as a key: `{ late: 1 }`
   * serves for the counts of folders, and `{ id: 'c1', title: 'late' }` for a patch of a
   * conversation that is already held.
   */
  answer: unknown;
  /** True for what belongs to the one space; the rest outlives a move within the organization. */
  isOfSpace?: boolean;
}

/** "late" marks what belongs to organization "o1" and its space "a". */
const ofOrganization = { id: 'late', organizationId: 'o1', spaceIds: null };
/**
 * Both the story and its actor are called "late", because one answer has to be recognized in the
 * slice of stories as well as in that of actors.
 */
const story = { id: 'late', type: 'commentAdded', entity: 'e1', actor: { id: 'late' } };
/**
 * Shared by actors, entityStories and stories: the same request fills all three, and each case
 * looks into its own slice.
 */
const feed = {
  start: entityStoriesActions.fetchItem('e1'),
  request: 'EntityApiService.getEntityStories',
  answer: [story],
};

/**
 * Serves rows of three slices. It lands for a list of a contact or an inbox, which belongs to the
 * space, and for a sent reply, which outlives a move within the organization.
 */
const conversation = { id: 'late' };
/**
 * Tied to conversation "c1", the one whose messages the row of conversationMessages asks for.
 */
const message = { id: 'late', associatedConversations: ['c1'] };

/**
 * One section with two kinds of content and two rules: its posts survive a move to another space
 * of the organization, its conversations do not.
 */
const ofSection = { projectId: 'p1', sectionId: 's1' };

/** One row for each way in which records of an organization come; a text where none can come too late. */
const LATE_ANSWERS: Record<SliceName, LateAnswer | LateAnswer[] | string> = {
  user: 'is the member, whatever the space',
  actors: feed,
  approvalWorkflows: {
    request: 'MessageApprovalWorkflowApiService.getOrgWorkflows',
    answer: [ofOrganization],
  },
  assets: [
    {
      start: assetsActions.fetchItem('a1'),
      request: 'AssetManagerApiService.getById',
      answer: { id: 'late' },
      isOfSpace: true,
    },
    {
      start: assetsActions.createItem({ spaceId: 'a', data: {} }),
      request: 'AssetManagerApiService.create',
      answer: { id: 'late' },
      isOfSpace: true,
    },
  ],
  associatedMessages: [
    {
      start: associatedMessagesActions.fetchItem('late'),
      request: 'ConversationMessagesApiService.fetchItem',
      answer: message,
    },
    {
      start: associatedMessagesActions.updateItem({ id: 'late', data: { action: 'HIDE' } }),
      request: 'ConversationMessagesApiService.updateMessageAction',
      answer: message,
    },
    {
      start: associatedMessagesActions.updateSentiment({ id: 'late', sentiment: 'MIXED' }),
      request: 'ConversationMessagesApiService.updateEnrichments',
      answer: message,
    },
    {
      start: associatedMessagesActions.executeMacroActions({ messageId: 'late', actions: [] }),
      request: 'ConversationMessagesApiService.macroActions',
      answer: message,
    },
  ],
  categories: {
    start: categoriesActions.fetchActiveSpaceItems(),
    request: 'CategoryApiService.getCategories',
    answer: [{ id: 'late' }],
    isOfSpace: true,
  },
  contacts: [
    {
      start: contactsActions.fetchItem('late'),
      request: 'ContactApiService.fetchContact',
      answer: { id: 'late' },
    },
    {
      start: contactsActions.updateItem({ id: 'late', updates: {} }),
      request: 'ContactApiService.updateContact',
      answer: { id: 'late' },
    },
    {
      start: contactsActions.updateTags({ id: 'late', tags: [] }),
      request: 'ContactApiService.addTags',
      answer: { id: 'late' },
    },
  ],
  contactConversations: {
    start: contactConversationsActions.fetchItem('contact'),
    request: 'ContactApiService.fetchConversations',
    answer: [conversation],
    isOfSpace: true,
  },
  conversationMessages: {
    start: conversationMessagesActions.fetchItems({ id: 'c1' }),
    request: 'ConversationMessagesApiService.fetchConversationMessages',
    answer: { data: [message] },
  },
  conversationSummary: {
    start: conversationSummaryActions.fetchItem({ id: 'c1' }),
    request: 'ConversationSummaryApiService.fetchItem',
    answer: { completionText: 'late' },
  },
  conversations: [
    {
      start: conversationsActions.fetchItem({ id: 'late' }),
      request: 'ConversationApiService.getConversation',
      answer: conversation,
    },
    {
      held: conversationsActions.upsertOne({ id: 'c1' }),
      start: conversationsActions.simplePatch({ id: 'c1', params: { isPriority: true } }),
      request: 'ConversationApiService.simplePatch',
      answer: { id: 'c1', title: 'late' },
    },
    {
      start: conversationsActions.sendReply({ id: 'late', reply: { channelId: 'x', type: 'comment' } }),
      request: 'ConversationApiService.sendReply',
      answer: { conversation, newMessages: [] },
    },
  ],
  createdBys: {
    request: 'SocialProfileApiService.getOrganizationProfiles',
    answer: { data: [{ ...ofOrganization, createdBy: { id: 'late' } }], meta: {} },
  },
  engageFolders: {
    start: engageFoldersActions.fetchOpenCounts({ spaceId: 'a' }),
    request: 'EngageFolderApiService.foldersOpenCount',
    answer: { late: 1 },
    isOfSpace: true,
  },
  entityStories: [
    feed,
    {
      start: entityStoriesActions.fetchStoryItem({ id: 'e1', storyId: 'late' }),
      request: 'EntityApiService.getEntityStory',
      answer: story,
    },
    {
      start: entityStoriesActions.createItem({ id: 'e1', story: {} }),
      request: 'EntityApiService.createStory',
      answer: story,
    },
  ],
  entityWatchers: [
    {
      start: entityWatchersActions.fetchItems('e1'),
      request: 'EntityApiService.getWatchers',
      answer: ['late'],
      isOfSpace: true,
    },
    {
      start: entityWatchersActions.updateItem({ id: 'e1', watchers: [] }),
      request: 'EntityApiService.updateWatchers',
      answer: ['late'],
    },
  ],
  inboxCollisionsState: 'is fed by the channel of the space, which has tests of its own',
  entityTaggings: [
    {
      start: entityTaggingsActions.fetchItem('e1'),
      request: 'EntityApiService.getTags',
      answer: [{ tagId: 'late' }],
    },
    {
      start: entityTaggingsActions.updateItem({ id: 'e1', tags: [] }),
      request: 'EntityApiService.updateTags',
      answer: [{ tagId: 'late' }],
    },
  ],
  inboxConversations: {
    held: inboxConversationsActions.updateQuery({ q: 'search' }),
    start: inboxConversationsActions.fetchItems('a'),
    request: 'EngageFolderApiService.searchConversations',
    answer: { data: [conversation] },
    isOfSpace: true,
  },
  members: [
    {
      request: 'SpaceMemberApiService.getOrgMembers',
      answer: [{ organizationId: 'o1', user: { id: 'late' } }],
    },
    {
      start: membersActions.fetchItem({ orgId: 'o1', userId: 'late' }),
      request: 'SpaceMemberApiService.getById',
      answer: { organizationId: 'o1', user: { id: 'late' } },
    },
  ],
  onlineMembers: 'is fed by the channel of the space, which has tests of its own',
  plannerPosts: {
    start: plannerPostsActions.fetchItem('p1'),
    request: 'PublishPostApiService.fetchItem',
    answer: { id: 'p1', name: 'late' },
  },
  postGroups: 'come in two answers, which have tests of their own',
  plannerViews: [
    {
      start: [
        plannerViewsActions.fetchItems({ spaceId: 'a' }),
        plannerViewsActions.setCurrentItemId('draft'),
        plannerViewsActions.fetchPostsByView({}),
      ],
      request: 'PlannerViewApiService.getPostsByView',
      answer: [{ id: 'late' }],
      isOfSpace: true,
    },
    {
      start: plannerViewsActions.fetchAllPosts({
        spaceId: 'a',
        params: { startDate: '2026-03-01', endDate: '2026-03-31', timezone: 'UTC' },
      }),
      request: 'PlannerViewApiService.getAllPosts',
      answer: { posts: [], nextCursor: 'late' },
      isOfSpace: true,
    },
  ],
  profileGroups: { request: 'SocialProfileGroupApiService.getProfileGroups', answer: [ofOrganization] },
  profiles: {
    request: 'SocialProfileApiService.getOrganizationProfiles',
    answer: { data: [ofOrganization], meta: {} },
  },
  projects: {
    start: projectsActions.fetchActiveSpaceItems(),
    request: 'ProjectApiService.getAll',
    answer: [{ id: 'late' }],
    isOfSpace: true,
  },
  projectSections: [
    {
      start: projectSectionsActions.fetchSectionPosts({
        ...ofSection,
        spaceId: 'a',
        type: 'list',
        timezone: 'UTC',
        startDate: '2026-03-01',
        endDate: '2026-03-31',
      }),
      request: 'ProjectApiService.getSectionPosts',
      answer: [{ id: 'late' }],
    },
    {
      start: projectSectionsActions.fetchSectionConversations({
        ...ofSection,
        query: { state: 'OPEN', sortDir: 'DESC', sortBy: 'updatedAt' },
        limit: 50,
      }),
      request: 'ProjectApiService.getSectionConversations',
      answer: { data: [{ id: 'late' }] },
      isOfSpace: true,
    },
  ],
  macros: [
    { request: 'MacrosApiService.getOrganizationMacros', answer: [{ ...ofOrganization, spaceId: 'a' }] },
    {
      start: macrosActions.fetchItems('a'),
      request: 'MacrosApiService.fetchItems',
      answer: [{ ...ofOrganization, spaceId: 'a' }],
    },
    {
      start: macrosActions.createItem({ spaceId: 'a', item: {} }),
      request: 'MacrosApiService.create',
      answer: { ...ofOrganization, spaceId: 'a' },
    },
  ],
  navFolders: {
    start: navFoldersActions.fetchItems({ spaceId: 'a', navArea: 'engage' }),
    request: 'NavFolderApiService.fetchNavFolders',
    answer: [{ id: 'late', kind: 'ROOT' }],
    isOfSpace: true,
  },
  medias: {
    start: plannerPostsActions.approveItem('p1'),
    request: 'PublishPostApiService.approveItem',
    answer: { id: 'p1', content: { medias: [{ id: 'late' }] } },
  },
  rejectionReasons: {
    start: rejectionReasonsActions.fetchActiveSpaceItems(),
    request: 'RejectionReasonApiService.getOrgReasons',
    answer: { a: [{ id: 'late', spaceId: 'a' }] },
  },
  spacePrefs: 'asks nobody',
  spaces: ['getSpaceMembership', 'getSpaceSettings', 'getProfilePublishPermissions'].map((method) => ({
    request: `SpaceApiService.${method}`,
    answer: { of: 'late' },
    isOfSpace: true,
  })),
  stories: feed,
  tags: { request: 'TagApiService.getTags', answer: [ofOrganization] },
  translate: 'is the same text everywhere',
  urlShortnerDomain: {
    start: urlShortnerDomainsActions.fetchActiveSpaceItems(),
    request: 'SpaceApiService.getShortenDomains',
    answer: [{ id: 'late' }],
    isOfSpace: true,
  },
  userGroups: { request: 'SpaceUserGroupApiService.getOrgUserGroups', answer: [ofOrganization] },
  organizations: { request: 'OrganizationApiService.fetchSettings', answer: { late: true } },
};

// Compares with the slices as they are really mounted, which the type alone cannot do. Arrays are
// compared in order, so a new row must stand at the same place as its slice.
it('tells for every mounted slice how a late answer could reach it', () => {
  expect(Object.keys(LATE_ANSWERS)).toEqual(Object.keys(slices));
});

/**
 * "a" and "a2" share organization "o1", while "b" belongs to "o2". Choosing "a2" therefore changes
 * the space alone, and choosing "b" changes the organization too.
 */
const spaces = [
  { id: 'a', name: 'A', organizationId: 'o1' },
  { id: 'a2', name: 'A 2', organizationId: 'o1' },
  { id: 'b', name: 'B', organizationId: 'o2' },
];

/**
 * Entries that are texts give no case, and a single row is wrapped so that it can be treated like
 * a list. So user gives none, tags one and assets two. The slice and the request come first in the
 * tuple because they fill the two places in the title.
 */
const cases = Object.entries(LATE_ANSWERS).flatMap(([slice, late]) =>
  typeof late === 'string' ? [] : [late].flat().map((one) => [slice as SliceName, one.request, one] as const),
);

it.each(cases)('%s takes the answer of %s in time, and none that comes too late', (slice, _request, late) => {
  // Builds a new workspace per call, so nothing that one move leaves behind can influence the
  // next.
  const answerAfter = (...switches: StoreAction[]) => {
    const { dispatch, state, waiting, answer, actions, stop } = createTestWorkspace(epicBindings);
    // The spaces must be known before one is chosen, as they tell which organization it belongs
    // to. For a row without a start, this choice is also what sends the request.
    dispatch(spacesActions.setAll(spaces), spacesActions.setCurrentItemId('a'));
    if (late.held) dispatch(late.held);
    // Brings nothing, one action or several into one list. The row for the posts of a view needs
    // three, in order: the views, the chosen draft, then the posts.
    const starts = [late.start ?? []].flat();
    dispatch(...starts);
    // Remembered before the switch, as the object itself, so that it can be told from a request of
    // the same name sent later. If nothing is waiting, it is undefined, no answer is given, and
    // the first expectation below fails.
    const [own] = waiting(late.request);
    // Dispatched while the request is still unanswered, which is what makes its answer late.
    dispatch(...switches);
    // False when the switch has called the request off. The loop below then makes no pass, and the
    // answer is never given.
    const isOpen = waiting(late.request).includes(own);
    // The new organization may have asked the same; its request is not the one that answers here.
    while (waiting(late.request).includes(own)) answer(late.request, late.answer);
    stop();
    // The slice is searched as text, so its shape does not matter, but any other word in it that
    // contains "late" would count as well. For isHeard, the last start is the one that asks; the
    // test for meta keeps a row without a start from matching actions that have no meta, as
    // undefined equals undefined.
    return {
      isOpen,
      isLoading: JSON.stringify(state()[slice]).includes('"loading":true'),
      hasLanded: JSON.stringify(state()[slice]).includes('late'),
      isHeard: actions.some(({ type, meta }) => type.endsWith('/success') && meta && meta === starts.at(-1)),
    };
  };
  // The control for the rest: it proves that this answer does reach the slice. Without it, a
  // misspelt request or an answer that the reducer ignores would pass as one that was rightly
  // dropped.
  expect(answerAfter().hasLanded).toBe(true);
  // Works in both directions. Records of the space must be dropped, and a row without the flag
  // must still land, so calling off too much fails here just as calling off too little does.
  expect(answerAfter(spacesActions.setCurrentItemId('a2')).hasLanded).toBe(!late.isOfSpace);
  // A list that still says so would never be read again.
  expect(answerAfter(userActions.clearLocalStorage()).isLoading).toBe(false);
  // No flag matters here: whether a record belongs to the space or to the organization, it has no
  // place in "o2".
  const { isOpen, hasLanded, isHeard } = answerAfter(spacesActions.setCurrentItemId('b'));
  // For a read that was called off both are false. For a write that is still open both are true,
  // though its record has not landed: the success is dispatched with its start as meta, and the
  // slice stays without it.
  expect(hasLanded).toBe(false);
  // Only a write is still open in another organization, and whoever sent it hears how it ended.
  expect(isHeard).toBe(isOpen);
});
