import { ProjectStatusUpdateApiService } from '@/api/projectServices';
import { ReportApiService, ReportDeliveryTaskApiService, ReportMetricApiService } from '@/api/reportServices';
import { SharedLinksApiService } from '@/api/sharedLinkServices';
import { refusal } from '@/api/testing/refusal';
import { bindEpic, service, watch, watchEach } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import { currentSpaceId$ } from '@/store/core/operators';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { createdBysSelectors } from '@/store/workspace/createdBys/slice';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { bindAll } from './bindAllForTests';
import { collabReportsActions } from './collabReports/actions';
import { collabReportsEpics } from './collabReports/epics';
import { createCollabReportsReducer } from './collabReports/reducer';
import { CollabReportsSelectors } from './collabReports/selectors';
import { reportDataSourcesActions } from './reportDataSources/actions';
import { reportDataSourcesEpics } from './reportDataSources/epics';
import { createReportDataSourcesReducer } from './reportDataSources/reducer';
import { ReportDataSourcesSelectors } from './reportDataSources/selectors';
import { reportMetricConfigsActions } from './reportMetricConfigs/actions';
import { reportMetricConfigsEpics } from './reportMetricConfigs/epics';
import { createReportMetricConfigsReducer } from './reportMetricConfigs/reducer';
import { ReportMetricConfigsSelectors } from './reportMetricConfigs/selectors';
import { reportSchedulesActions } from './reportSchedules/actions';
import { reportSchedulesEpics } from './reportSchedules/epics';
import { createReportSchedulesReducer } from './reportSchedules/reducer';
import { ReportSchedulesSelectors } from './reportSchedules/selectors';
import { sharedLinksActions } from './sharedLinks/actions';
import { sharedLinksEpics } from './sharedLinks/epics';
import { createSharedLinksReducer } from './sharedLinks/reducer';
import { SharedLinksSelectors } from './sharedLinks/selectors';
import { statusUpdatesActions } from './statusUpdates/actions';
import { statusUpdatesEpics } from './statusUpdates/epics';
import { createStatusUpdatesReducer } from './statusUpdates/reducer';
import { StatusUpdatesSelectors } from './statusUpdates/selectors';

const adapter = createEntityAdapter<any>();
const emptyState: any = adapter.getInitialState({ loading: false, loaded: false });
const slice = (name: string) => (state: any) => state[name];
const currentReport: any = { currentItemId: () => 'r' };

const sources = new ReportDataSourcesSelectors(slice('sources'), currentReport);
const configs = new ReportMetricConfigsSelectors(slice('configs'));
const schedules = new ReportSchedulesSelectors(slice('schedules'), currentReport, createdBysSelectors);
const single = new CollabReportsSelectors(slice('single'));
const updates = new StatusUpdatesSelectors(slice('updates'), () => ['old', 'new', 'pinned', 'unclear']);
const links = new SharedLinksSelectors(slice('links'), createdBysSelectors);

const open = () => {
  const { fetchActiveReportItems: startSources, ...otherSources } = reportDataSourcesEpics;
  const {
    fetchActiveReportItems: startSchedules,
    fetchItems: listSchedules,
    ...tasks
  } = reportSchedulesEpics;
  const { fetchActiveSpaceItems: startLinks, fetchSpaceItems, ...otherLinks } = sharedLinksEpics;
  const linksApi = service(SharedLinksApiService);
  const taskApi = service(ReportDeliveryTaskApiService);
  const registry = { reportDashboard: {}, project: {}, publishPost: {}, postGroup: {} };
  const host = createTestWorkspace(
    {
      sources: {
        start: bindEpic(startSources, watch(currentReport.currentItemId) as any),
        ...bindAll(
          otherSources,
          watchEach((id: string) => sources.itemById(id)),
          service(ReportApiService),
        ),
      },
      configs: bindAll(
        reportMetricConfigsEpics,
        watchEach((id: string) => configs.itemById(id)),
        service(ReportMetricApiService),
      ),
      schedules: {
        start: bindEpic(startSchedules, currentSpaceId$, watch(currentReport.currentItemId) as any),
        list: bindEpic(
          listSchedules,
          watchEach((id: string) => schedules.itemsLoadedByReportId(id)),
          taskApi,
        ),
        ...bindAll(tasks, taskApi),
      },
      single: bindAll(
        collabReportsEpics,
        watchEach((id: string) => single.itemById(id)),
        service(ReportApiService),
      ),
      updates: bindAll(statusUpdatesEpics, service(ProjectStatusUpdateApiService)),
      links: {
        start: bindEpic(startLinks, currentSpaceId$),
        ofSpace: bindEpic(fetchSpaceItems, watch(links.state), linksApi),
        ...bindAll(otherLinks, linksApi),
      },
    },
    {
      unmounted: {
        sources: createReportDataSourcesReducer(emptyState, adapter) as any,
        configs: createReportMetricConfigsReducer(emptyState, adapter) as any,
        schedules: createReportSchedulesReducer({ ...emptyState, reportsLoaded: [] }, adapter) as any,
        single: createCollabReportsReducer(emptyState, adapter) as any,
        updates: createStatusUpdatesReducer(emptyState, adapter) as any,
        links: createSharedLinksReducer(
          { ...emptyState, loadedRegistry: { ...registry, publishCalendar: false, channelManage: false } },
          adapter,
        ) as any,
      },
    },
  );
  host.dispatch(spacesActions.setCurrentItemId('s'));
  return host;
};

afterEach(() => jest.useRealTimers());

it('what a report may draw on is asked for once, also by two who ask at the same moment', () => {
  const { answer, dispatch, read, sentCount, waiting } = open();
  const { fetchActiveReportItems, fetchItems } = reportDataSourcesActions;
  dispatch(fetchActiveReportItems(), fetchItems('r'));
  answer('ReportApiService.getDataSources', ['posts']);
  expect(sentCount('ReportApiService.getDataSources')).toBe(1);
  expect(read(sources.activeReportDataSources)).toEqual(['posts']);

  dispatch(fetchItems('r2'), fetchItems('r3'), spacesActions.setCurrentItemId('s2'));
  expect(waiting('ReportApiService.getDataSources')).toEqual([]);
});

it('a wish for metrics that waits when another space is chosen asks for nothing', () => {
  jest.useFakeTimers();
  const { dispatch, sentCount } = open();
  dispatch(
    reportMetricConfigsActions.fetchItems({ spaceId: 's', metrics: ['a'] }),
    spacesActions.setCurrentItemId('s2'),
  );
  jest.advanceTimersByTime(1_000);
  jest.useRealTimers();
  expect(sentCount('ReportMetricApiService.getMetricConfig')).toBe(0);
});

it('of a burst of wishes for metrics the last is served; one that fails hides no other', () => {
  jest.useFakeTimers();
  const { actions, answer, dispatch, read, refuse, waiting } = open();
  const { fetchItems } = reportMetricConfigsActions;
  const CONFIG = 'ReportMetricApiService.getMetricConfig';
  const ask = (...metrics: string[]) => dispatch(fetchItems({ spaceId: 's', metrics }));
  ask('a');
  ask('a', 'b');
  jest.advanceTimersByTime(300);
  expect(waiting(CONFIG)).toEqual([
    ['s', 'a'],
    ['s', 'b'],
  ]);
  refuse(CONFIG, refusal(500));
  answer(CONFIG, { metric: { metricName: 'a' } });
  expect(read(configs.configs)).toHaveLength(1);
  ask('b');
  jest.advanceTimersByTime(300);
  refuse(CONFIG, refusal(500));
  expect(actions.some(({ type }) => type === fetchItems.fail.type)).toBe(true);
});

it('schedules of a report are read once in a space', () => {
  const { answer, dispatch, read, waiting } = open();
  const { createItem, fetchActiveReportItems, updateItem } = reportSchedulesActions;
  const TASKS = 'ReportDeliveryTaskApiService.getReportDeliveryTasks';
  dispatch(fetchActiveReportItems());
  answer(TASKS, []);
  dispatch(fetchActiveReportItems(), createItem({ spaceId: 's', item: {} }));
  expect([waiting(TASKS), read(schedules.currentReportSchedulesLoaded)]).toEqual([[], true]);
  const schedule = { id: 't', report: { id: 'r' }, createdBy: { id: 'u', name: 'Mio' }, hour: 9 };
  answer('ReportDeliveryTaskApiService.createReportDeliveryTask', schedule);
  dispatch(updateItem({ id: 't', item: {} }));
  answer('ReportDeliveryTaskApiService.updateReportDeliveryTask', { id: 't', day: 'Monday' });
  expect(read(schedules.currentReportSchedules)).toMatchObject([{ hour: 9, day: 'Monday' }]);
  dispatch(spacesActions.setCurrentItemId('s2'));
  expect(read(schedules.currentReportSchedulesLoaded)).toBe(false);
});

it('a single report is read once, until another space is chosen', () => {
  const { answer, dispatch, read, sentCount, waiting } = open();
  const { fetchItem, setCurrentItemId } = collabReportsActions;
  dispatch(fetchItem('r'));
  answer('ReportApiService.getReport', { id: 'r', widgets: [{ id: 'w' }] });
  dispatch(fetchItem('r'), setCurrentItemId('r'));
  expect(read(single.currentReportWidgets)).toHaveLength(1);
  dispatch(spacesActions.setCurrentItemId('s2'), fetchItem('r'));
  expect(sentCount('ReportApiService.getReport')).toBe(2);
  dispatch(spacesActions.setCurrentItemId('s'));
  expect(waiting('ReportApiService.getReport')).toEqual([]);
});

it('updates stand pinned or in the feed, the newest first, with the reactions that the service tells', () => {
  const { answer, dispatch, read, refuse, state } = open();
  const { createReaction, fetchItem, upsertMany } = statusUpdatesActions;
  const at = (day: number) => `2027-01-0${day}T00:00:00Z`;
  dispatch(
    fetchItem('old'),
    upsertMany([
      { id: 'old', isPinned: false, createdAt: at(1) },
      { id: 'new', isPinned: false, createdAt: at(2) },
      { id: 'pinned', isPinned: true, createdAt: at(3) },
      { id: 'unclear' },
    ]),
    createReaction({ statusUpdateId: 'old', reaction: {} }),
  );
  refuse('ProjectStatusUpdateApiService.get', refusal(500));
  answer('ProjectStatusUpdateApiService.createReaction', ['heart']);
  expect(read(updates.currentFeed).map(({ id, reactions }) => [id, reactions])).toEqual([
    ['new', undefined],
    ['old', ['heart']],
  ]);
  expect(read(updates.currentPinned).map(({ id }) => id)).toEqual(['pinned']);
  expect((state() as any).updates).toMatchObject({ loading: false, loaded: false });
});

describe('shared links', () => {
  const FETCH = 'SharedLinksApiService.fetch';
  const { createReportItem, fetchActiveSpaceItems, fetchReportItems } = sharedLinksActions;
  const link = (id: string, more?: object) => ({
    id,
    type: 'reportDashboard',
    reportDashboard: { id: 'r' },
    createdBy: { id: 'u', name: 'Mio' },
    ...more,
  });

  it('are known by what they lead to', () => {
    const { answer, dispatch, read } = open();
    const isLoaded = () => read(links.entitySharedLinksLoaded({ type: 'reportDashboard', id: 'r' }));
    dispatch(fetchReportItems('r'));
    expect(isLoaded()).toBe(false);
    answer(FETCH, [link('a'), link('b', { type: 'publishPost', publishPost: 'p' })]);
    expect(isLoaded()).toBe(true);
    expect(read(links.allByReportId('r')).map(({ createdBy }) => createdBy?.name)).toEqual(['Mio']);
    expect(read(links.allByPostId('p')).map(({ id }) => id)).toEqual(['b']);
    dispatch(fetchActiveSpaceItems());
    answer('SharedLinksApiService.fetchAllForSpace', [link('a', { authzRequired: true })]);
    expect(read(links.itemById('a'))).toMatchObject({ authzRequired: true });
    dispatch(spacesActions.setCurrentItemId('s2'));
    expect([read(links.total), isLoaded()]).toEqual([0, false]);
  });

  it.each([
    ['reportDashboard', { reportId: 'r' }],
    ['project', { projectId: 'j' }],
    ['publishCalendar', { publishCalendarId: 's' }],
    ['channelManage', { channelManageId: 's' }],
  ] as const)('a new one of the type %s goes to its owner', (type, owner) => {
    const { dispatch, waiting } = open();
    dispatch(createReportItem({ type, sharedLink: {}, reportId: 'r', projectId: 'j', spaceId: 's' }));
    expect(waiting('SharedLinksApiService.create')).toEqual([[owner, {}]]);
  });
});
