import * as api from '@/entries/apiIndex';
import * as lib from '@/entries/storeLibIndex';
import { bindEpic, type EpicInput, service, watch, watchEach } from '@/store/core/bindEpic';
import { createEntityAdapter, entityOf } from '@/store/core/entityAdapter';
import { currentOrganizationId$, currentSpaceId$ } from '@/store/core/operators';
import { epicBindings } from '@/store/root/rootEpic';
import { slices } from '@/store/root/slices';
import { createTestWorkspace } from '@/store/root/workspaceForTests';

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
  epics: { fetchActiveSpaceItems: [currentOrganizationId$], fetchItems: [stateOf(name), service(token)] },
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
  externalPosts: {},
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
    epics: { fetchSpaceItems: [stateOf('sharedLinks'), service(api.SharedLinksApiService)] },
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
  crmIntegrationObjectFields: {},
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
  spaceContexts: { reducer: lib.createSpaceContextsReducer() },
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

const open = () => {
  const host = createTestWorkspace({ ...epicBindings, ...bindings }, { unmounted: reducers });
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
