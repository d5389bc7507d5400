import { ReportApiService, ReportInsightsApiService, ReportTemplateApiService } from '@/api/reportServices';
import { refusal } from '@/api/testing/refusal';
import { bindEpic, service, watch, watchEach } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import { currentOrganizationId$, currentSpaceId$ } from '@/store/core/operators';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { createdBysSelectors } from '@/store/workspace/createdBys/slice';
import { organizationsActions } from '@/store/workspace/organizations/actions';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { createReportSectionsReducer } from '../reportSections/reducer';
import { ReportSectionsSelectors } from '../reportSections/selectors';
import { reportTemplatesActions } from '../reportTemplates/actions';
import { reportTemplatesEpics } from '../reportTemplates/epics';
import { createReportTemplatesReducer } from '../reportTemplates/reducer';
import { reportWidgetInsightsActions } from '../reportWidgetInsights/actions';
import { reportWidgetInsightsEpics } from '../reportWidgetInsights/epics';
import { createReportWidgetInsightsReducer } from '../reportWidgetInsights/reducer';
import { ReportWidgetInsightsSelectors } from '../reportWidgetInsights/selectors';
import { reportWidgetsActions } from '../reportWidgets/actions';
import { createReportWidgetsReducer } from '../reportWidgets/reducer';
import { ReportWidgetsSelectors } from '../reportWidgets/selectors';
import { reportsActions } from './actions';
import { reportsEpics } from './epics';
import { createReportsReducer } from './reducer';
import { ReportsSelectors } from './selectors';

const adapter = createEntityAdapter<any>();
const emptyState: any = adapter.getInitialState({ loading: false, loaded: false });
const slice = (name: string) => (state: any) => state[name];

const reports = new ReportsSelectors(slice('reports'), createdBysSelectors);
const sections = new ReportSectionsSelectors(slice('reportSections'), reports);
const widgets = new ReportWidgetsSelectors(slice('reportWidgets'));
const insights = new ReportWidgetInsightsSelectors(slice('insights'));

const LIST = 'ReportApiService.fetchItems';
const PATCH = 'ReportApiService.patchItem';
const FIGURES = 'ReportInsightsApiService.widgetInsights';

const { addSection, fetchActiveSpaceItems, fetchItems, patchItem, setCurrentSection, updateDateRange } =
  reportsActions;

const report = (id: string, more?: object): any => ({
  id,
  spaceId: 's',
  createdBy: { id: 'u', name: 'Mio' },
  sections: [
    { id: 'first', type: 'reportDashboard', weight: 2 },
    { id: 'second', type: 'updates', weight: 1 },
  ],
  ...more,
});

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const open = () => {
  const { fetchActiveSpaceItems: start, fetchItems: list, addSectionFromTemplate, ...others } = reportsEpics;
  const api = service(ReportApiService);
  const bound = Object.entries(others).map(([name, epic]) => [name, bindEpic(epic as any, api as any)]);
  const host = createTestWorkspace(
    {
      reports: {
        start: bindEpic(start, currentSpaceId$),
        list: bindEpic(list, watch(reports.state), api),
        addSectionFromTemplate: bindEpic(addSectionFromTemplate, service(ReportTemplateApiService)),
        ...Object.fromEntries(bound),
      },
      templates: {
        start: bindEpic(reportTemplatesEpics.fetchActiveOrgItems, currentOrganizationId$),
        list: bindEpic(
          reportTemplatesEpics.fetchItems,
          watch(slice('templates') as any) as any,
          service(ReportTemplateApiService),
        ),
      },
      insights: {
        patched: bindEpic(
          reportWidgetInsightsEpics.reportPatchSuccess,
          watchEach((id) => widgets.widgetsByReportId(id)),
        ),
        changed: bindEpic(
          reportWidgetInsightsEpics.updateSectionFiltersSuccess,
          watchEach((id) => widgets.widgetsBySectionId(id)),
        ),
        fetch: bindEpic(
          reportWidgetInsightsEpics.fetchItem,
          watchEach((id) => insights.itemById(id)),
          watchEach((id) => widgets.itemById(id)),
          service(ReportInsightsApiService),
        ),
      },
    },
    {
      unmounted: {
        reports: createReportsReducer({ ...emptyState, currentSectionMap: {} }, adapter) as any,
        reportSections: createReportSectionsReducer(emptyState, adapter) as any,
        reportWidgets: createReportWidgetsReducer(emptyState, adapter) as any,
        templates: createReportTemplatesReducer(emptyState, adapter) as any,
        insights: createReportWidgetInsightsReducer(emptyState, adapter) as any,
      },
    },
  );
  host.dispatch(organizationsActions.setCurrentItemId('o'), spacesActions.setCurrentItemId('s'));
  return host;
};

const openLoaded = () => {
  const host = open();
  host.dispatch(fetchActiveSpaceItems());
  host.answer(LIST, [report('r'), report('q', { createdBy: null })]);
  return host;
};

it('reports are read once for a space, and none of another space comes in late', () => {
  const { answer, dispatch, read, waiting } = openLoaded();
  expect(read(reports.all).map(({ createdBy }) => createdBy?.name)).toEqual(['Mio', undefined]);
  const dateRange = { start: '2027-01-01', end: '2027-01-02' };
  dispatch(fetchActiveSpaceItems(), updateDateRange(dateRange));
  expect(waiting(LIST)).toEqual([]);
  dispatch(fetchItems({ spaceId: 's', force: true }), spacesActions.setCurrentItemId('s2'));
  expect(() => answer(LIST, [report('r')])).toThrow();
  expect([read(reports.total), read(reports.dateRange)]).toEqual([0, dateRange]);
});

it('of two forced reads of the reports the newer counts', () => {
  const { answer, dispatch, read, waiting } = openLoaded();
  dispatch(fetchItems({ spaceId: 's', force: true }), fetchItems({ spaceId: 's', force: true }));
  answer(LIST, [report('new')]);
  if (waiting(LIST).length > 0) answer(LIST, [report('old')]);
  expect(read(reports.all).map(({ id }) => id)).toEqual(['new']);
});

it('quick changes of a report go out together, and none is lost to the next', () => {
  const { actions, answer, dispatch, read, waiting } = openLoaded();
  const change = (updates: object) => patchItem({ id: 'r', updates });
  const [first, second, third] = [
    change({ name: 'New' }),
    change({ colour: 'red' }),
    change({ name: 'Newer' }),
  ];
  dispatch(first);
  jest.advanceTimersByTime(200);
  dispatch(second);
  jest.advanceTimersByTime(299);
  expect(waiting(PATCH)).toEqual([]);
  jest.advanceTimersByTime(1);
  expect(waiting(PATCH)).toEqual([['r', { name: 'New', colour: 'red' }]]);
  dispatch(third);
  jest.advanceTimersByTime(300);
  expect(waiting(PATCH)).toEqual([['r', { name: 'Newer', colour: 'red' }]]);
  answer(PATCH, report('r', { name: 'Newer' }));
  expect(actions.filter(({ type }) => type === patchItem.success.type).map(({ meta }) => meta)).toEqual([
    third,
  ]);
  expect(read(reports.itemById('r'))).toMatchObject({ name: 'Newer' });
  dispatch(change({ colour: 'blue' }));
  jest.advanceTimersByTime(300);
  expect(waiting(PATCH)).toEqual([['r', { colour: 'blue' }]]);
});

it('a second tap within a second adds no second section', () => {
  const { dispatch, waiting } = openLoaded();
  const add = (id: string) => dispatch(addSection({ id, data: {} }));
  add('r');
  jest.advanceTimersByTime(500);
  add('q');
  jest.advanceTimersByTime(600);
  add('q');
  expect(waiting('ReportApiService.addSection').map(([id]) => id)).toEqual(['r', 'q']);
});

it('the chosen section stands until the report is made anew from its template', () => {
  const { answer, dispatch, read } = openLoaded();
  dispatch(reportsActions.setCurrentItemId('r'), setCurrentSection({ id: 'r', sectionId: 'second' }));
  const current = () => [read(reports.currentSectionId), read(reports.currentSection)?.id];
  expect(current()).toEqual(['second', 'second']);
  dispatch(reportsActions.refreshFromTemplate({ reportId: 'r' }));
  answer('ReportApiService.refreshFromTemplate', report('r'));
  expect(current()).toEqual([undefined, 'first']);
  expect(read(reports.currentItemOrderedSections).map(({ id }) => id)).toEqual(['second', 'first']);
});

it('a held section follows its widgets, and goes with its report', () => {
  const { dispatch, read } = openLoaded();
  const held = { id: 'first', reportId: 'r', type: 'reportDashboard', entityIds: ['a'] } as const;
  dispatch(
    reportsActions.setCurrentItemId('r'),
    setCurrentSection({ id: 'r', sectionId: 'first' }),
    { type: '@reportSections/fetchSectionWidgets/success', payload: held, meta: undefined },
    reportWidgetsActions.addOne({ id: 'b', sectionId: 'first', report: 'r' }),
    reportWidgetsActions.addOne({ id: 'b', sectionId: 'first', report: 'r' }),
    reportWidgetsActions.addOne({ id: 'c', sectionId: 'elsewhere' }),
  );
  expect(read(sections.currentSectionWidgetIds)).toEqual(['a', 'b']);
  dispatch(reportsActions.removeOne('r'));
  expect([read(sections.total), read(widgets.ids)]).toEqual([0, ['c']]);
});

describe('figures of a widget', () => {
  const { fetchItem } = reportWidgetInsightsActions;
  const day = (date: string) => ({ start: `2027-01-${date}T10:00:00Z`, end: `2027-01-${date}T10:00:00Z` });
  const range = { current: day('02'), previous: day('01') };
  const wish = { id: 'w', range, timezone: 'Asia/Tokyo' };
  const shown = (host: ReturnType<typeof open>) => host.read(insights.dataByIds(['w'])).w;

  const openWidget = (visualization: string) => {
    const host = openLoaded();
    host.dispatch(
      reportWidgetsActions.addOne({ id: 'w', sectionId: 'first', report: 'r', visualization } as never),
      fetchItem(wish),
      fetchItem(wish),
    );
    return host;
  };

  it.each([
    ['a table', 'table', 2],
    ['a chart', 'line', 1],
  ])('%s is read for whole days of the zone', (_what, visualization, count) => {
    const host = openWidget(visualization);
    const midnight = Date.UTC(2027, 0, 1, 15) / 1000;
    expect(host.waiting(FIGURES)).toHaveLength(count);
    expect(host.waiting(FIGURES)[0]).toEqual([
      'w',
      { startDate: midnight, endDate: midnight + 86_399, timezone: 'Asia/Tokyo', metadata: true },
    ]);
  });

  it('a change of the report reads them anew; what ran before, or failed, is gone', () => {
    const host = openWidget('line');
    host.dispatch(patchItem({ id: 'r', updates: {}, fetchWidgetInsights: true, range }));
    jest.advanceTimersByTime(300);
    host.answer(PATCH, report('r'));
    expect(host.sentCount(FIGURES)).toBe(2);
    expect(host.waiting(FIGURES)).toHaveLength(1);
    host.refuse(FIGURES, refusal(500));
    expect(shown(host)).toBeNull();
    host.dispatch(fetchItem(wish));
    host.answer(FIGURES, { rows: [1] });
    expect(shown(host)).toEqual({ current: { rows: [1] } });
    host.dispatch(reportsActions.updateSection.success({ id: 'r', sectionId: 'first', data: {} as never }));
    expect(host.waiting(FIGURES)).toEqual([]);
    host.dispatch(spacesActions.setCurrentItemId('s2'));
    expect(shown(host)).toBeNull();
  });
});

it.each([
  ['another organization', organizationsActions.setCurrentItemId('o2'), [], 'o2'],
  ['the same one again', organizationsActions.setCurrentItemId('o'), ['t'], 'o'],
  ['a newer read', reportTemplatesActions.fetchItems('o', { refetch: true }), ['t'], 'o'],
])('templates and %s', (_what, then, ids, organizationId) => {
  const TEMPLATES = 'ReportTemplateApiService.getReportTemplates';
  const { answer, dispatch, state, waiting } = open();
  dispatch(reportTemplatesActions.fetchActiveOrgItems(), then);
  expect(waiting(TEMPLATES).length).toBeLessThan(2);
  if (waiting(TEMPLATES).length > 0) answer(TEMPLATES, [{ id: 't' }]);
  expect((state() as any).templates).toMatchObject({ ids, organizationId, loaded: ids.length > 0 });
});
