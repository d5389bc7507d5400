import { defer, forkJoin, type Observable, of } from 'rxjs';
import { timerOp } from '@/shared/utils/timerOp';

type InsightsQuery = { metrics: readonly unknown[] };

interface InsightsService<Insights> {
  reportInsights(sectionId: string, query: object): Observable<Insights>;
}

/** Waits a moment, so that a member who clicks through periods sends no request for each of them. */
const DELAY = 300;

/** The numbers of a dashboard, with those of the period before if it is given; null when it has no metric. */
export const fetchReportInsights = <Insights>(
  service: InsightsService<Insights>,
  sectionId: string,
  query: InsightsQuery,
  previousQuery?: InsightsQuery | null,
): Observable<{ current: Insights; previous: Insights | undefined } | null> =>
  defer(() =>
    query.metrics.length === 0
      ? of(null)
      : timerOp(
          DELAY,
          defer(() =>
            forkJoin({
              current: service.reportInsights(sectionId, query),
              previous: previousQuery ? service.reportInsights(sectionId, previousQuery) : of(undefined),
            }),
          ),
        ),
  );
