import { of, throwError } from 'rxjs';
import { TestScheduler } from 'rxjs/testing';
import { fetchReportInsights } from './fetchReportInsights';
import { filterDimensionsByMetric, toReportCategoryMetrics } from './reportMetrics';
import {
  chartPlotLineColor,
  getReportWidgetConditionalFormattingAndMetric,
  reportWidgetDataItemConditionalFormatString,
  reportWidgetDataItemConditionalFormatStyle,
} from './reportWidgets';
import { getSupportedVisualizations, getVisualizationIcon, getVisualizationLike } from './visualizations';

const lines =
  'area areastacked areaspline areasplinestacked bar barstacked column columnstacked line linestacked spline splinestacked ';

it.each([
  [0, 0, `${lines}pie treemap wordcloud table number summarytable card`],
  [1, 1, `${lines}pie treemap wordcloud table map card`],
  [1, 2, `${lines}table card`],
  [2, 1, `${lines}pie heatmap twodimensionaltable table`],
  [2, 0, 'table'],
  [3, 1, 'pie table'],
])('%d dimensions and %d metrics can be drawn as %s', (dimensions, metrics, expected) => {
  expect(getSupportedVisualizations(dimensions, metrics).join(' ')).toBe(expected);
});

it('knows the family and glyph of each visualization, and none of a note', () => {
  expect(['line', 'topitems', 'pie', 'note'].map(getVisualizationIcon)).toEqual([
    'line-chart',
    'top-item',
    'pie',
    undefined,
  ]);
  expect(['gauge', 'note'].map(getVisualizationLike)).toEqual(['unknownLike', undefined]);
  expect(getSupportedVisualizations(3, 0, 'table')).toEqual([]);
});

const rule = (operator: string, value: unknown, background?: string) => ({
  operator,
  value,
  format: { background },
});

it('colours a value by the last rule that fits it', () => {
  const style = reportWidgetDataItemConditionalFormatStyle;
  const rules = [rule('gt', 10, 'green'), rule('gt', 5, 'red'), rule('lt', '99', 'blue')];
  const red = style([rule('eq', 1, 'red')], 1);
  expect([12, 7, 3, '12'].map((value) => style(rules, value))).toEqual([red, red, {}, {}]);
  expect(style([rule('gt', 5, 'green'), rule('gt', 10)], 12)).toEqual({});
  expect(reportWidgetDataItemConditionalFormatString([rule('eq', 1, 'white')], 1)).toBe(
    'background-color: #f0f1f2;\ncolor: black;',
  );
});

it('finds what a widget needs', () => {
  const metrics = [{ metricName: 'likes', categories: ['a', 'b'] }, { metricName: 'other' }];
  expect(toReportCategoryMetrics({ categories: [{ id: 'a' }, { id: 'c' }], metrics })).toEqual([
    { category: { id: 'a' }, metrics: [metrics[0]] },
    { category: { id: 'c' }, metrics: [] },
  ]);
  expect(toReportCategoryMetrics({ metrics })).toEqual([]);
  const configs = [{ metric: metrics[0]!, dimensions: [{ fieldName: 'day' }, { fieldName: 'city' }] }];
  expect(filterDimensionsByMetric(configs, 'likes', 'day')).toEqual([{ fieldName: 'city' }]);
  expect(['blue', 'gray', 'nocolour'].map(chartPlotLineColor)).toEqual(
    [0, 20, 20].map((i) => `highcharts-color-${i}`),
  );
  const formatting = { ...rule('eq', 1), id: 'r1' };
  const widget = { metrics: [{}, { conditionalFormattings: [formatting] }] };
  expect(getReportWidgetConditionalFormattingAndMetric(widget, 'r1')).toEqual({
    metric: widget.metrics[1],
    formatting,
  });
});

it('asks for the numbers of a dashboard after a moment, and for none without metrics', () => {
  const scheduler = new TestScheduler((actual, expected) => expect(actual).toEqual(expected));
  scheduler.run(({ expectObservable }) => {
    const query = { metrics: ['likes'] };
    const previous = { metrics: ['likes'], isPrevious: true };
    const service = { reportInsights: (_id: string, sent: object) => of(sent) };
    const failing = {
      reportInsights: (_id: string, sent: object) => (sent === previous ? throwError(() => 'no') : of(sent)),
    };
    expectObservable(fetchReportInsights(service, 's', { metrics: [] })).toBe('(a|)', { a: null });
    expectObservable(fetchReportInsights(service, 's', query, previous)).toBe('300ms (a|)', {
      a: { current: query, previous },
    });
    expectObservable(fetchReportInsights(failing, 's', query, previous)).toBe('300ms #', null, 'no');
  });
});
