import {
  catchError,
  concat,
  exhaustMap,
  groupBy,
  map,
  mergeMap,
  NEVER,
  type Observable,
  of,
  take,
  takeUntil,
} from 'rxjs';
import type { ApiError } from '@/api/http/ApiError';
import type { StoreAction } from '@/store/core/actions';
import { filterAsync } from '@/store/core/operators';

interface SectionFetch<Request, Answer> {
  /** Its first value tells whether the section's list is there. */
  sectionLoaded: (sectionId: string) => Observable<boolean>;
  fetch: (sectionId: string) => Observable<Answer>;
  toSuccessActions: (request: Request, answer: Answer) => StoreAction[];
  toFailAction: (request: Request, error: ApiError) => StoreAction;
  stateLoading: (isLoading: boolean) => StoreAction;
  stateLoaded: (isLoaded: boolean) => StoreAction;
  /** When the sections are dropped: what is asked for then is given up without a word. */
  until?: Observable<unknown>;
}

/** Lists each section once. While one is being listed, further wishes for it are dropped. */
export const statusUpdatesSectionFetch =
  <Request extends StoreAction<{ sectionId: string }>, Answer>({
    sectionLoaded,
    fetch,
    toSuccessActions,
    toFailAction,
    stateLoading,
    stateLoaded,
    until = NEVER,
  }: SectionFetch<Request, Answer>) =>
  (request$: Observable<Request>): Observable<StoreAction> => {
    const list = (request: Request) =>
      concat(
        of(stateLoading(true)),
        fetch(request.payload.sectionId).pipe(
          map((answer) => [...toSuccessActions(request, answer), stateLoaded(true)]),
          catchError((error: ApiError) => of([toFailAction(request, error)])),
          mergeMap((actions) => actions),
        ),
        of(stateLoading(false)),
      ).pipe(takeUntil(until));
    return request$.pipe(
      filterAsync(({ payload }) =>
        sectionLoaded(payload.sectionId).pipe(
          take(1),
          map((isLoaded) => !isLoaded),
        ),
      ),
      groupBy(({ payload }) => payload.sectionId),
      mergeMap((ofSection$) => ofSection$.pipe(exhaustMap(list))),
    );
  };
