import { refusal } from '@/api/testing/refusal';
import * as api from '@/entries/apiIndex';
import * as lib from '@/entries/storeLibIndex';
import { writesBeside } from '@/store/core/actions';
import { bindEpic, type EpicInput, service, watch, watchEach } from '@/store/core/bindEpic';
import { createEntityAdapter, entityOf } from '@/store/core/entityAdapter';
import { currentOrganizationId$, currentSpaceId$ } from '@/store/core/operators';
import { epicBindings } from '@/store/root/rootEpic';
import { slices } from '@/store/root/slices';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { bindAll } from './bindAllForTests';

// A host that mounts whatever the library has, beside all slices of the app.

const { organizationsActions, spacesActions, userActions } = lib;
const adapter = createEntityAdapter<any>();
const emptyState: any = adapter.getInitialState({ loading: false, loaded: false });

interface Mounted {
  reducer?: any;
  /** What each epic is given beside the actions: those that bring the slice its records. */
  epics?: Record<string, EpicInput<any>[]>;
  start?: any[];
  /** Class and method that answer, and what with. */
  request?: string;
  answer?: unknown;
  /** Whose records these are. */
  of?: 'space' | 'organization' | 'member';
}

const late = { id: 'late', organizationId: 'o1', spaceId: 'a', createdBy: { id: 'late', name: 'Mio' } };

const actionsOf = (name: string) => (lib as any)[`${name}Actions`];
const stateOf = (name: string) => watch((root: any) => root[name]);
const eachOf = (name: string) => watchEach((id: string) => (root: any) => entityOf(root[name].entities, id));

/** A list that is read once for each space. */
const listOfSpace = (name: string, token: any, method: string, more: Mounted = {}): Mounted => ({
  epics: { fetchActiveSpaceItems: [currentSpaceId$], fetchItems: [stateOf(name), service(token)] },
  start: [actionsOf(name).fetchActiveSpaceItems()],
  request: `${token.name}.${method}`,
  answer: [late],
  of: 'space',
  ...more,
});

/** A list that is read whenever an organization is chosen. */
const listOfOrganization = (name: string, token: any, method: string): Mounted => ({
  ...listOfSpace(name, token, method),
  epics: {
    fetchActiveSpaceItems: [currentOrganizationId$],
    fetchItems: [stateOf(name), service(token)],
    fetchItem: [stateOf(name), service(token)],
    updateItem: [stateOf(name), service(token)],
  },
  start: [],
  of: 'organization',
});

/** Records that are read one by one. */
const single = (epic: string, inputs: any[], start: any, request: string): Mounted => ({
  epics: { [epic]: inputs },
  start: [start],
  request,
  answer: late,
  of: 'space',
});

const reportApi = service(api.ReportApiService);

const MOUNTED: Record<string, Mounted> = {
  boardItems: {},
  boardViews: {},
  brandVoices: listOfOrganization('brandVoices', api.BrandVoicesApiService, 'getOrgBrandVoices'),
  wicklinks: listOfSpace('wicklinks', api.LinkInBioPageApiService, 'fetchItems', {
    reducer: lib.createDezovuzisReducer(emptyState, adapter),
    epics: { fetchActiveSpaceItems: [currentSpaceId$], fetchItems: [service(api.LinkInBioPageApiService)] },
  }),
  calendarEvents: single(
    'fetchItem',
    [service(api.CalendarEventApiService)],
    lib.calendarEventsActions.fetchItem('late'),
    'CalendarEventApiService.fetchItem',
  ),
  calendars: listOfSpace('calendars', api.CalendarApiService, 'getAllCalendars', {
    reducer: lib.createCalendarsReducer(
      { ...emptyState, selectedCalendars: [], isSelectionDirty: false, subscribedCalendars: [] },
      adapter,
    ),
    epics: { fetchActiveSpaceItems: [currentSpaceId$], fetchItems: [service(api.CalendarApiService)] },
    answer: { data: [late] },
  }),
  customVariables: listOfOrganization('customVariables', api.CustomVariableApiService, 'getOrgItems'),
  linkPresets: listOfOrganization('linkPresets', api.LinkPresetApiService, 'fetchOrgItems'),
  postMessages: {
    ...single(
      'fetchItems',
      [eachOf('postMessages'), service(api.ConversationMessagesApiService)],
      lib.postMessagesActions.fetchItems({ id: 'late' }),
      'ConversationMessagesApiService.fetchChildMessages',
    ),
    answer: [late],
    of: 'organization',
  },
  assetFolders: {
    epics: { fetchItems: [stateOf('assetFolders'), service(api.AssetManagerApiService)] },
    start: [lib.assetFoldersActions.fetchItems('a')],
    request: 'AssetManagerApiService.getFoldersWithCounts',
    answer: [late],
    of: 'space',
  },
  assetManagerPage: {
    reducer: lib.createAssetManagerPageReducer({ assetIds: [], loading: false, loaded: false }),
    epics: { fetchItems: [stateOf('assetManagerPage'), service(api.AssetManagerApiService)] },
    start: [lib.assetManagerPageActions.fetchItems({ spaceId: 'a' })],
    request: 'AssetManagerApiService.getAssets',
    answer: [late],
    of: 'space',
  },
  collabReports: single(
    'fetchItem',
    [eachOf('collabReports'), reportApi],
    lib.collabReportsActions.fetchItem('late'),
    'ReportApiService.getReport',
  ),
  externalPosts: {
    epics: {
      fetchItems: [service(api.ExternalUserApiService)],
      fetchSectionAssets: [service(api.SharedLinkProjectAssetApiService)],
    },
  },
  internalReports: single(
    'fetchItem',
    [eachOf('internalReports'), reportApi],
    lib.internalReportsActions.fetchItem('late'),
    'ReportApiService.getReport',
  ),
  reportDataSources: single(
    'fetchItems',
    [eachOf('reportDataSources'), reportApi],
    lib.reportDataSourcesActions.fetchItems('late'),
    'ReportApiService.getDataSources',
  ),
  reportMetricConfigs: {},
  reportMetrics: listOfSpace('reportMetrics', api.ReportMetricApiService, 'getReportMetrics', {
    answer: { metrics: [{ metricName: 'late' }], categories: [] },
  }),
  reportSchedules: {
    ...single(
      'fetchItems',
      [watchEach(() => () => false), service(api.ReportDeliveryTaskApiService)],
      lib.reportSchedulesActions.fetchItems({ spaceId: 'a', reportId: 'r' }),
      'ReportDeliveryTaskApiService.getReportDeliveryTasks',
    ),
    answer: [late],
    reducer: lib.createReportSchedulesReducer({ ...emptyState, reportsLoaded: [] }, adapter),
  },
  reportSections: {
    ...single(
      'fetchSectionWidgets',
      [service(api.ReportWidgetApiService), watchEach(() => () => false)],
      lib.reportSectionsActions.fetchSectionWidgets({ sectionId: 's', reportId: 'r' }),
      'ReportWidgetApiService.getWidgets',
    ),
    epics: {
      fetchSectionWidgets: [service(api.ReportWidgetApiService), watchEach(() => () => false)],
      fetchStatusUpdates: [service(api.ProjectStatusUpdateApiService), watchEach(() => () => false)],
    },
    answer: [late],
  },
  reportTemplates: {},
  reportWidgetInsights: {},
  reportWidgets: single(
    'createItem',
    [service(api.ReportWidgetApiService)],
    lib.reportWidgetsActions.createItem({ sectionId: 's', item: {} }),
    'ReportWidgetApiService.createWidget',
  ),
  reports: listOfSpace('reports', api.ReportApiService, 'fetchItems', {
    reducer: lib.createReportsReducer({ ...emptyState, currentSectionMap: {} }, adapter),
  }),
  sharedLinks: {
    epics: {
      fetchSpaceItems: [stateOf('sharedLinks'), service(api.SharedLinksApiService)],
      fetchReportItems: [service(api.SharedLinksApiService)],
    },
    start: [lib.sharedLinksActions.fetchSpaceItems('a')],
    request: 'SharedLinksApiService.fetchAllForSpace',
    answer: [late],
    of: 'space',
    reducer: lib.createSharedLinksReducer({ ...emptyState, loadedRegistry: {} } as any, adapter),
  },
  statusUpdates: single(
    'fetchItem',
    [service(api.ProjectStatusUpdateApiService)],
    lib.statusUpdatesActions.fetchItem('late'),
    'ProjectStatusUpdateApiService.get',
  ),
  activityLogs: listOfSpace('activityLogs', api.EntityApiService, 'getSpaceStories', {
    answer: { data: [{ id: 'late', actor: null }], meta: {} },
  }),
  adaptiveLists: {
    reducer: lib.createAdaptiveListsReducer({ ...emptyState, frequentlyUsed: {} }, adapter, () => adapter),
    of: 'member',
  },
  appSettings: { reducer: lib.createAppSettingsReducer(lib.initialAppSettingsState), of: 'member' },
  brandKeywords: listOfOrganization(
    'brandKeywords',
    api.EngageBrandKeywordApiService,
    'getOrganizationKeywords',
  ),
  contactsPage: {
    epics: { fetchItems: [stateOf('contactsPage'), service(api.ContactApiService)] },
    start: [lib.contactsPageActions.fetchItems('a')],
    request: 'ContactApiService.fetchContacts',
    answer: [late],
    of: 'space',
  },
  crmIntegrationConnections: listOfSpace(
    'crmIntegrationConnections',
    api.CrmIntegrationConnectionApiService,
    'getIntegrations',
  ),
  crmIntegrationObjectFields: {
    epics: {
      fetchItemFields: [
        eachOf('crmIntegrationObjectFields'),
        service(api.CrmIntegrationConnectionApiService),
      ],
    },
  },
  crmIntegrationObjects: single(
    'fetchContactAssociation',
    [eachOf('crmIntegrationObjects'), service(api.CrmIntegrationContactApiService)],
    lib.crmIntegrationObjectsActions.fetchContactAssociation({
      contactId: 'c',
      integrationConnection: 'i',
      force: true,
    }),
    'CrmIntegrationContactApiService.fetchAssociation',
  ),
  crmIntegrationServices: listOfSpace(
    'crmIntegrationServices',
    api.CrmIntegrationServiceApiService,
    'fetchAvailableServices',
  ),
  customFields: listOfOrganization('customFields', api.CustomFieldApiService, 'getOrganizationFields'),
  msTeamConnectors: listOfSpace('msTeamConnectors', api.MsTeamConnectorsApiService, 'getTeamConnectors'),
  notificationItems: {
    reducer: lib.withNotificationItemsLiveEvents(
      lib.createNotificationItemsReducer(
        adapter.getInitialState(lib.NOTIFICATION_ITEMS_INITIAL_EXTRA_STATE),
        adapter,
      ),
    ),
    epics: { fetchPage: [stateOf('notificationItems'), service(api.NotificationItemApiService)] },
    start: [lib.notificationItemsActions.fetchPage({ organizationId: 'o1' })],
    request: 'NotificationItemApiService.list',
    answer: { data: [{ ...late, state: 'unread' }], meta: {} },
    of: 'organization',
  },
  rules: listOfOrganization('rules', api.RuleApiService, 'getOrganizationRules'),
  slackTeams: listOfSpace('slackTeams', api.SlackTeamApiService, 'getTeams'),
  spaceContexts: {
    reducer: lib.createSpaceContextsReducer(),
    epics: { fetchContext: [stateOf('spaceContexts'), service(api.SpaceApiService)] },
  },
  storageApps: {
    epics: { fetchItems: [stateOf('storageApps'), service(api.StorageAppApiService)] },
    start: [lib.storageAppsActions.fetchItems()],
    request: 'StorageAppApiService.getAppAccount',
    answer: late,
    of: 'member',
  },
  tasks: single(
    'fetchItem',
    [service(api.TaskApiService)],
    lib.tasksActions.fetchItem({ spaceId: 'a', id: 'late' }),
    'TaskApiService.fetchItem',
  ),
};

const factoryOf = (name: string) => (lib as any)[`create${name[0]!.toUpperCase()}${name.slice(1)}Reducer`];
const reducers = Object.fromEntries(
  Object.entries(MOUNTED).map(([name, { reducer }]) => [
    name,
    reducer ?? factoryOf(name)(emptyState, adapter),
  ]),
);
const bindings = Object.fromEntries(
  Object.entries(MOUNTED).map(([name, { epics = {} }]) => [
    name,
    Object.fromEntries(
      Object.entries(epics).map(([epic, inputs]) => [
        epic,
        bindEpic((lib as any)[`${name}Epics`][epic], ...(inputs as any)),
      ]),
    ),
  ]),
);

const spaces: any[] = [
  { id: 'a', name: 'A', organizationId: 'o1' },
  { id: 'a2', name: 'A 2', organizationId: 'o1' },
  { id: 'b', name: 'B', organizationId: 'o2' },
];

const { getById, updateItem } = lib.mediasEpics;
const medias = bindAll({ getById, updateItem }, service(api.MediaApiService), stateOf('medias'));

const open = () => {
  const host = createTestWorkspace({ ...epicBindings, ...bindings, medias }, { unmounted: reducers });
  host.dispatch(
    spacesActions.setAll(spaces),
    organizationsActions.setCurrentItemId('o1'),
    spacesActions.setCurrentItemId('a'),
  );
  return host;
};

const signOut = [userActions.logout(), organizationsActions.removeAll(), spacesActions.removeAll()];

it('mounts every slice that the app does not', () => {
  const names = Object.keys(lib).flatMap((name) => /^(\w+)Actions$/.exec(name)?.[1] ?? []);
  const known = [
    ...Object.keys(slices),
    'urlShortnerDomains',
    'inboxCollisions',
    'pusher',
    'notificationItemsLive',
  ];
  expect(Object.keys(MOUNTED).sort()).toEqual(names.filter((name) => !known.includes(name)).sort());
});

it.each(Object.entries(MOUNTED).filter(([, { request }]) => request))(
  '%s takes an answer in time, and none that comes too late',
  (name, { answer, of: owner, request = '', start = [] }) => {
    const answerAfter = (...switches: any[]) => {
      const host = open();
      host.dispatch(...start);
      const [own] = host.waiting(request);
      expect(own).toBeDefined();
      host.dispatch(...switches);
      while (host.waiting(request).includes(own)) host.answer(request, answer);
      host.stop();
      return JSON.stringify((host.state() as any)[name]).includes('late');
    };
    expect(answerAfter()).toBe(true);
    expect(answerAfter(spacesActions.setCurrentItemId('a2'))).toBe(owner !== 'space');
    expect(
      answerAfter(organizationsActions.setCurrentItemId('o2'), spacesActions.setCurrentItemId('b')),
    ).toBe(owner === 'member');
    expect(answerAfter(...signOut)).toBe(false);
  },
);

it.each(Object.entries(MOUNTED).filter(([, { request }]) => request))(
  '%s can be read again when local data were cleared during a read',
  (_name, { request = '', start = [] }) => {
    const host = open();
    host.dispatch(...start);
    const [own] = host.waiting(request);
    host.dispatch(userActions.clearLocalStorage());
    host.dispatch(spacesActions.setAll(spaces), organizationsActions.setCurrentItemId('o1'), ...start);
    expect(host.waiting(request).filter((other) => other !== own)).toHaveLength(1);
    host.stop();
  },
);

it('a refusal that names no request breaks neither a slice nor an epic', () => {
  const broken = jest.spyOn(console, 'error').mockReturnValue();
  const requests = Object.entries(lib).flatMap(([name, actions]) =>
    /Actions$/.test(name) ? Object.values(actions as any).filter((action: any) => action?.fail) : [],
  );
  // Some refusals tell more than the error.
  const error = Object.assign(refusal(404), { params: {}, message: late });
  const host = open();
  for (const request of requests as any[]) host.dispatch(request.fail(error));
  host.stop();
  expect(requests.length).toBeGreaterThan(300);
  expect(broken).not.toHaveBeenCalled();
  broken.mockRestore();
});

const record = (title: string, more: object = {}) => ({
  id: 'r',
  organizationId: 'o1',
  spaceId: 'a',
  title,
  ...more,
});
const before = record('before');
const after = record('after');
const another = record('', { id: 'another' });

interface Race {
  /** What an earlier read has brought. */
  held?: unknown;
  /** What asks for the read, where the choice of a space or an organization does not. */
  start?: any[];
  request: string;
  /** What the service told before the change; afterwards "after" stands in place of "before". */
  told?: unknown;
  /** What the other requests of the same read are answered with. */
  together?: Record<string, unknown>;
  change: any[];
  /** Class and method that confirm the change, where the slice's own epic has to hear of it. */
  confirmedBy?: string;
}

/** The start and the success of a write. */
const confirmed = (request: any, payload: any, answer: any = after) => {
  const start = request(payload);
  return [start, request.success(answer, start)];
};

const changeOf = (name: string, payload: object = {}) =>
  confirmed(actionsOf(name).updateItem, { id: 'r', item: {}, ...payload });

/** A list of an organization whose own epics say what becomes of it after a change. */
const directory = (name: string, list: string, update: string): Race => ({
  request: list,
  change: [actionsOf(name).upsertOne(before), actionsOf(name).updateItem({ id: 'r', item: {} })],
  confirmedBy: update,
});

const postOf = (title: string, updatedAt: string) => record(title, { updatedAt, content: {} });

/** Reads that are overtaken by a change of what they read: one for each slice in which that can happen, or more. */
const RACES: Record<string, Race | Race[] | string> = {
  approvalWorkflows: {
    request: 'MessageApprovalWorkflowApiService.getOrgWorkflows',
    change: [lib.approvalWorkflowsActions.upsertOne(before as any), ...changeOf('approvalWorkflows')],
  },
  associatedMessages: {
    start: [lib.associatedMessagesActions.fetchItem('r')],
    request: 'ConversationMessagesApiService.fetchItem',
    told: before,
    change: [lib.associatedMessagesActions.updateItem({ id: 'r', data: { action: 'HIDE' } })],
    confirmedBy: 'ConversationMessagesApiService.updateMessageAction',
  },
  assets: {
    start: [lib.assetsActions.fetchItem('r')],
    request: 'AssetManagerApiService.getById',
    told: before,
    change: confirmed(lib.assetsActions.updateItem, { assetId: 'r', asset: {} }),
  },
  categories: {
    start: [lib.categoriesActions.fetchActiveSpaceItems()],
    request: 'CategoryApiService.getCategories',
    change: changeOf('categories'),
  },
  contacts: {
    start: [lib.contactsActions.fetchItem('r')],
    request: 'ContactApiService.fetchContact',
    told: before,
    change: changeOf('contacts'),
  },
  conversations: {
    start: [lib.conversationsActions.fetchItem({ id: 'r' })],
    request: 'ConversationApiService.getConversation',
    told: { ...before, updatedAt: '2027-01-01T10:00:00Z' },
    change: [lib.conversationsActions.upsertOne({ ...after, updatedAt: '2027-01-01T11:00:00Z' } as any)],
  },
  entityStories: {
    start: [lib.entityStoriesActions.fetchItem('e')],
    request: 'EntityApiService.getEntityStories',
    told: [{ id: 'before' }],
    // Sent, a note would be looked for until it has arrived.
    change: [lib.entityStoriesActions.createItem.success({ id: 'e', storyIds: ['after'] }, {} as any)],
  },
  entityTaggings: {
    start: [lib.entityTaggingsActions.fetchItem('e')],
    request: 'EntityApiService.getTags',
    told: ['before'],
    change: confirmed(
      lib.entityTaggingsActions.updateItem,
      { id: 'e', tags: [] },
      { id: 'e', taggings: ['after'] },
    ),
  },
  entityWatchers: {
    start: [lib.entityWatchersActions.fetchItems('e')],
    request: 'EntityApiService.getWatchers',
    told: ['before'],
    change: confirmed(
      lib.entityWatchersActions.updateItem,
      { id: 'e', watchers: [] },
      { id: 'e', watchers: ['after'] },
    ),
  },
  inboxConversations: 'keeps conversations, of which the newest counts',
  macros: { request: 'MacrosApiService.getOrganizationMacros', change: changeOf('macros') },
  medias: {
    start: [lib.mediasActions.getById({ mediaId: 'r' })],
    request: 'MediaApiService.getById',
    told: before,
    change: [lib.mediasActions.updateItem({ spaceId: 'a', mediaId: 'r', data: {} })],
    confirmedBy: 'MediaApiService.updateItem',
  },
  members: {
    request: 'SpaceMemberApiService.getOrgMembers',
    told: [
      { organizationId: 'o1', user: { id: 'before' } },
      { organizationId: 'o1', user: { id: 'another' } },
    ],
    change: confirmed(
      lib.membersActions.createGuestMember,
      { orgId: 'o1', spaceId: 'a', email: '' },
      { organizationId: 'o1', user: { id: 'after' } },
    ),
  },
  navFolders: {
    start: [lib.navFoldersActions.fetchItems({ spaceId: 'a', navArea: 'engage' })],
    request: 'NavFolderApiService.fetchNavFolders',
    change: confirmed(
      lib.navFoldersActions.updateItem,
      { navFolderId: 'r', data: {} },
      { ...after, navArea: 'engage' },
    ),
  },
  organizations: [
    {
      start: [lib.organizationsActions.fetchItems()],
      request: 'OrganizationApiService.getOrganizations',
      change: changeOf('organizations'),
    },
    {
      start: [lib.organizationsActions.fetchSettings()],
      request: 'OrganizationApiService.fetchSettings',
      told: before,
      change: confirmed(lib.organizationsActions.updateSettings, { id: 'o1', settings: {} }),
    },
  ],
  plannerPosts: {
    start: [lib.plannerPostsActions.fetchItem('r')],
    request: 'PublishPostApiService.fetchItem',
    told: postOf('before', '2027-01-01T10:00:00Z'),
    change: [lib.plannerPostsActions.upsertMany([postOf('after', '2027-01-01T11:00:00Z')] as any)],
  },
  postGroups: {
    start: [lib.postGroupsActions.fetchItem('r')],
    request: 'PostGroupApiService.fetchPostGroup',
    told: before,
    together: { 'PostGroupApiService.fetchItemsByGroupId': [] },
    change: confirmed(lib.postGroupsActions.patch, { id: 'r', patch: {} }),
  },
  profileGroups: {
    held: [{ id: 'g', channels: ['before'] }],
    start: [lib.profileGroupsActions.fetchItems('o1', { refetch: true })],
    request: 'SocialProfileGroupApiService.getProfileGroups',
    told: [{ id: 'g', channels: ['before'] }],
    change: [lib.profileGroupsActions.updateProfileGroupMembership('before', ['g'], [])],
  },
  profiles: {
    request: 'SocialProfileApiService.getOrganizationProfiles',
    told: { data: [before, another], meta: {} },
    change: changeOf('profiles', { changes: {} }),
  },
  projects: {
    start: [lib.projectsActions.fetchActiveSpaceItems()],
    request: 'ProjectApiService.getAll',
    change: confirmed(lib.projectsActions.updateProject, { projectId: 'r', data: {} }, { data: after }),
  },
  rejectionReasons: {
    start: [lib.rejectionReasonsActions.fetchActiveSpaceItems()],
    request: 'RejectionReasonApiService.getOrgReasons',
    told: {
      a: [
        { id: 'before', spaceId: 'a' },
        { id: 'another', spaceId: 'a' },
      ],
    },
    change: confirmed(
      lib.rejectionReasonsActions.createItem,
      { spaceId: 'a', item: {} },
      { id: 'after', spaceId: 'a' },
    ),
  },
  spaces: [
    {
      start: [lib.spacesActions.stateLoaded(false), lib.spacesActions.fetchItems()],
      request: 'SpaceApiService.getSpaces',
      change: confirmed(lib.spacesActions.updateName, { spaceId: 'r', name: 'after' }),
    },
    {
      request: 'SpaceApiService.getSpaceSettings',
      told: before,
      change: confirmed(lib.spacesActions.updateSettings, { spaceId: 'a', settings: {} }),
    },
  ],
  tags: { request: 'TagApiService.getTags', change: changeOf('tags') },
  user: 'comes after a look at the device, which has tests of its own',

  activityLogs: {
    start: [lib.activityLogsActions.fetchActiveSpaceItems()],
    request: 'EntityApiService.getSpaceStories',
    told: { data: [{ id: 'before' }, { id: 'other' }], meta: {} },
    change: confirmed(lib.entityStoriesActions.deleteItem, { id: 'before' }, { id: 'e', storyId: 'before' }),
  },
  assetFolders: {
    start: [lib.assetFoldersActions.fetchItems('a')],
    request: 'AssetManagerApiService.getFoldersWithCounts',
    change: confirmed(lib.assetFoldersActions.updateItem, { assetFolderId: 'r', data: {} }),
  },
  assetManagerPage: {
    start: [lib.assetManagerPageActions.fetchItems({ spaceId: 'a' })],
    request: 'AssetManagerApiService.getAssets',
    told: [{ id: 'before' }, { id: 'other' }],
    change: [lib.assetManagerPageActions.removeOne('before')],
  },
  brandKeywords: directory(
    'brandKeywords',
    'EngageBrandKeywordApiService.getOrganizationKeywords',
    'EngageBrandKeywordApiService.updateKeyword',
  ),
  brandVoices: directory(
    'brandVoices',
    'BrandVoicesApiService.getOrgBrandVoices',
    'BrandVoicesApiService.update',
  ),
  calendarEvents: {
    start: [lib.calendarEventsActions.fetchItem('r')],
    request: 'CalendarEventApiService.fetchItem',
    told: before,
    change: confirmed(lib.calendarEventsActions.updateItem, { id: 'r', event: {} }),
  },
  calendars: {
    start: [lib.calendarsActions.fetchActiveSpaceItems()],
    request: 'CalendarApiService.getAllCalendars',
    told: { data: [before, another] },
    change: changeOf('calendars'),
  },
  crmIntegrationConnections: {
    start: [lib.crmIntegrationConnectionsActions.fetchActiveSpaceItems()],
    request: 'CrmIntegrationConnectionApiService.getIntegrations',
    told: [{ id: 'before' }, { id: 'other' }],
    change: confirmed(lib.crmIntegrationConnectionsActions.deleteItem, 'before', 'before'),
  },
  crmIntegrationObjectFields: {
    start: [
      lib.crmIntegrationObjectFieldsActions.fetchItemFields({
        integrationConnection: 'i',
        objectType: 'lead',
      } as any),
    ],
    request: 'CrmIntegrationConnectionApiService.getIntegrationConnectionObjectFields',
    change: confirmed(
      lib.crmIntegrationObjectFieldsActions.updateItemField,
      { integrationConnection: 'i', objectType: 'lead', id: 'r' },
      { integrationConnection: 'i', objectType: 'lead', id: 'r' },
    ),
  },
  crmIntegrationObjects: {
    start: [
      lib.crmIntegrationObjectsActions.fetchContactAssociation({
        contactId: 'c',
        integrationConnection: 'i',
      }),
    ],
    request: 'CrmIntegrationContactApiService.fetchAssociation',
    told: { lead: before },
    change: [
      lib.crmIntegrationObjectsActions.unlinkContactAssociation({
        contactId: 'c',
        integrationConnection: 'i',
        objectType: 'lead' as any,
      }),
    ],
  },
  customFields: [
    directory('customFields', 'CustomFieldApiService.getOrganizationFields', 'CustomFieldApiService.update'),
    {
      ...directory(
        'customFields',
        'CustomFieldApiService.getOrganizationFields',
        'CustomFieldApiService.update',
      ),
      held: [],
      start: [lib.customFieldsActions.fetchItems({ force: true })],
    },
  ],
  customVariables: directory(
    'customVariables',
    'CustomVariableApiService.getOrgItems',
    'CustomVariableApiService.update',
  ),
  externalPosts: [
    {
      start: [lib.externalPostsActions.fetchItems()],
      request: 'ExternalUserApiService.getApprovalPosts',
      change: confirmed(lib.externalPostsActions.approvePost, 'r'),
    },
    {
      start: [
        lib.externalPostsActions.setSharedLinkId('l'),
        lib.externalPostsActions.fetchSectionAssets({ sharedLinkId: 'l', sectionId: 's', skip: 0 }),
      ],
      request: 'SharedLinkProjectAssetApiService.getAssets',
      told: { data: [{ id: 'before' }, { id: 'other' }] },
      change: confirmed(
        lib.externalPostsActions.deleteSectionAsset,
        { sharedLinkId: 'l', sectionId: 's', assetId: 'before', fileSize: 1 },
        { sectionId: 's', assetId: 'before', fileSize: 1 },
      ),
    },
  ],
  linkPresets: directory(
    'linkPresets',
    'LinkPresetApiService.fetchOrgItems',
    'LinkPresetApiService.updatePreset',
  ),
  msTeamConnectors: {
    start: [lib.msTeamConnectorsActions.fetchActiveSpaceItems()],
    request: 'MsTeamConnectorsApiService.getTeamConnectors',
    change: changeOf('msTeamConnectors'),
  },
  notificationItems: 'puts answers and events in order by itself, which has tests of its own',
  postMessages: {
    start: [lib.postMessagesActions.fetchItems({ id: 'm' })],
    request: 'ConversationMessagesApiService.fetchChildMessages',
    told: [{ id: 'other' }],
    change: [lib.postMessagesActions.addNewMessages({ id: 'm', messages: [{ id: 'after' }] as any })],
  },
  reportSchedules: {
    start: [lib.reportSchedulesActions.fetchItems({ spaceId: 'a', reportId: 'r' })],
    request: 'ReportDeliveryTaskApiService.getReportDeliveryTasks',
    change: changeOf('reportSchedules'),
  },
  reportSections: [
    {
      start: [lib.reportSectionsActions.fetchSectionWidgets({ sectionId: 's', reportId: 'r' })],
      request: 'ReportWidgetApiService.getWidgets',
      told: [{ id: 'before' }],
      change: confirmed(lib.reportWidgetsActions.createItem, { sectionId: 's', item: {} }),
    },
    {
      start: [lib.reportSectionsActions.fetchStatusUpdates({ sectionId: 's', reportId: 'r' })],
      request: 'ProjectStatusUpdateApiService.getAll',
      told: [{ id: 'before' }],
      change: confirmed(lib.statusUpdatesActions.createStatusUpdate, { sectionId: 's', data: {} }),
    },
  ],
  reports: {
    start: [lib.reportsActions.fetchActiveSpaceItems()],
    request: 'ReportApiService.fetchItems',
    change: confirmed(lib.reportsActions.refreshFromTemplate, { reportId: 'r' }),
  },
  rules: directory('rules', 'RuleApiService.getOrganizationRules', 'RuleApiService.updateRule'),
  sharedLinks: [
    {
      start: [lib.sharedLinksActions.fetchSpaceItems('a')],
      request: 'SharedLinksApiService.fetchAllForSpace',
      change: changeOf('sharedLinks'),
    },
    {
      start: [lib.sharedLinksActions.fetchReportItems('x')],
      request: 'SharedLinksApiService.fetch',
      told: [{ id: 'before' }, { id: 'other' }],
      change: confirmed(lib.sharedLinksActions.deleteItem, 'before', 'before'),
    },
  ],
  slackTeams: {
    start: [lib.slackTeamsActions.fetchActiveSpaceItems()],
    request: 'SlackTeamApiService.getTeams',
    change: changeOf('slackTeams'),
  },
  spaceContexts: {
    start: [lib.spaceContextsActions.fetchContext({ organizationId: 'o1', spaceId: 'a2' })],
    request: 'SpaceApiService.getSpaceSettings',
    told: before,
    together: {
      'SpaceApiService.getSpaceMembership': { spaceId: 'a2' },
      'SpaceApiService.getProfilePublishPermissions': {},
    },
    change: confirmed(lib.spacesActions.updateSettings, { spaceId: 'a2', settings: {} }),
  },
  statusUpdates: {
    start: [lib.statusUpdatesActions.fetchItem('r')],
    request: 'ProjectStatusUpdateApiService.get',
    told: before,
    change: confirmed(lib.statusUpdatesActions.updateStatusUpdate, { statusUpdateId: 'r', data: {} }),
  },
  storageApps: {
    start: [lib.storageAppsActions.fetchItems()],
    request: 'StorageAppApiService.getAppAccount',
    told: before,
    change: confirmed(lib.storageAppsActions.removeItem, 'dropbox', 'dropbox'),
  },
  tasks: {
    start: [lib.tasksActions.fetchItem({ spaceId: 'a', id: 'r' })],
    request: 'TaskApiService.fetchItem',
    told: before,
    change: confirmed(lib.tasksActions.patchItem, { spaceId: 'a', id: 'r', item: {} }, { item: after }),
  },
  wicklinks: {
    start: [lib.wicklinksActions.fetchActiveSpaceItems()],
    request: 'LinkInBioPageApiService.fetchItems',
    change: changeOf('wicklinks'),
  },
};

const races = Object.entries(RACES).flatMap(([name, those]) =>
  typeof those === 'string' ? [] : [those].flat().map((race) => [name, race.request, race] as const),
);

it('tells for every slice that is read and changed how the one could undo the other', () => {
  const isBoth = (name: string) => {
    const requests = Object.values<any>(actionsOf(name)).filter(({ success }) => success);
    return requests.some((request) => {
      const writes = writesBeside(request);
      return writes.length > 0 && !writes.includes(request);
    });
  };
  const names = [...Object.keys(slices), ...Object.keys(MOUNTED)].filter(
    (name) => actionsOf(name) && isBoth(name),
  );
  expect(names.filter((name) => !(name in RACES))).toEqual([]);
});

it.each(races)('%s: an older answer of %s undoes no change', (name, request, race) => {
  const { change, confirmedBy, start = [], together = {}, told = [before, another] } = race;
  const host = open();
  if (race.held) host.answer(request, race.held);
  host.dispatch(...start);
  const own = host.waiting(request).at(-1);
  expect(own).toBeDefined();
  host.dispatch(...change);
  if (confirmedBy) host.answer(confirmedBy, after);
  const now = JSON.parse(JSON.stringify(told).replaceAll('before', 'after'));
  // The older one comes last.
  while (host.waiting(request).length > 0) {
    host.answer(request, host.waiting(request).at(-1) === own ? told : now);
    for (const [other, answer] of Object.entries(together)) host.answer(other, answer);
  }
  host.stop();
  const held = JSON.stringify((host.state() as any)[name]);
  expect(held).not.toContain('before');
  expect(held).toContain('after');
  expect(held).not.toContain('"loading":true');
  // Also what else the list has: it did not end with the change.
  for (const [, id] of JSON.stringify(now).matchAll(/"id":"(\w+)"/g)) expect(held).toContain(`"${id}"`);
});

const ofOrganization = { id: 'gone', organizationId: 'o1' };

it.each<[string, string, unknown]>([
  ['brandKeywords', 'getById', 'gone'],
  ['brandVoices', 'getById', 'gone'],
  ['customFields', 'getById', ofOrganization],
  ['customVariables', 'getById', 'gone'],
  ['linkPresets', 'getById', 'gone'],
  ['rules', 'getRule', ofOrganization],
])('%s: a record that is gone leaves the list as it is, also while that is read', (name, method, payload) => {
  const { request = '' } = MOUNTED[name]!;
  const { fetchItem, removeOne } = actionsOf(name);
  const host = open();
  host.dispatch(fetchItem(payload));
  host.refuse(`${request.split('.')[0]}.${method}`, refusal(404));
  host.dispatch(removeOne('another'));
  expect(host.waiting(request)).toHaveLength(1);
  host.answer(request, [before]);
  expect((host.state() as any)[name].ids).toEqual(['r']);
  host.stop();
});

it.each<[string, string, unknown[]]>([
  ['approvalWorkflows', 'MessageApprovalWorkflowApiService.getOrgWorkflows', [before]],
  ['macros', 'MacrosApiService.getOrganizationMacros', [before]],
  ['profileGroups', 'SocialProfileGroupApiService.getProfileGroups', [before]],
  ['userGroups', 'SpaceUserGroupApiService.getOrgUserGroups', [before]],
  ['members', 'SpaceMemberApiService.getOrgMembers', [{ organizationId: 'o1', user: { id: 'r' } }]],
  ['profiles', 'SocialProfileApiService.getOrganizationProfiles', { data: [before], meta: {} } as any],
])(
  '%s: a record that is taken out leaves the list as it is, also while that is read',
  (name, request, told) => {
    const host = open();
    host.dispatch(actionsOf(name).removeOne('another'));
    expect(host.waiting(request)).toHaveLength(1);
    host.answer(request, told);
    expect((host.state() as any)[name].ids).toEqual(['r']);
    host.stop();
  },
);

it('leaves nothing of a member behind but what all members share', () => {
  const host = open();
  const before = JSON.stringify(host.state());
  for (const name of Object.keys(MOUNTED)) {
    const { setAll } = actionsOf(name);
    if (setAll) host.dispatch(setAll([{ ...late, id: `left in ${name}` }]));
  }
  host.dispatch(
    lib.reportsActions.updateDateRange({ startDate: 'kept', endDate: 'kept' } as any),
    lib.appSettingsActions.updateTimezone('kept'),
  );
  expect(before).not.toContain('left in');
  host.dispatch(...signOut, userActions.clearLocalStorage());
  const left = Object.keys(MOUNTED).filter((name) =>
    JSON.stringify((host.state() as any)[name]).includes('left in'),
  );
  // The host fills the boards itself, and guests have no account.
  expect(left).toEqual(['boardItems', 'boardViews', 'externalPosts']);
  const { appSettings, reports } = host.state() as any;
  expect([appSettings.timezone, reports.dateRange]).toEqual(['kept', { startDate: 'kept', endDate: 'kept' }]);
});
