import {
  catchError,
  defer,
  EMPTY,
  filter,
  finalize,
  from,
  map,
  mergeMap,
  type Observable,
  of,
  shareReplay,
  take,
  takeUntil,
  withLatestFrom,
} from 'rxjs';
import { ApiError, isUnavailableApiError } from '@/api/http/ApiError';
import { type ActionOf, type EntityId, isActionOf, type RequestCreator, type StoreAction } from './actions';
import { organizationEntityActions, workspaceEndActions } from './contextActions';
import { entityOf } from './entityAdapter';
import type { SliceReducer } from './reducers';
import { type AnswerOf, bringsRecord, OTHER_RECORD } from './requests';

/** The read of one record by its id. */
export interface SpacelessRead {
  /** Leads the read: its request is the one that runs. */
  action: StoreAction;
  /** What the read asks for; reads of one key share a request. */
  key: string;
  loading: boolean;
  /** Same id and key, arrived while the read was loading. */
  joined?: StoreAction[];
  /** Their answers must not be applied any more, since a newer read took over. */
  replaced?: StoreAction[];
  error?: ApiError;
}

/** What a slice of organization-wide records adds to its state. */
export interface SpacelessState {
  organizationId?: EntityId;
  /** Raised at every reset: work started under one revision never lands in another. */
  revision?: number;
  reads?: Record<EntityId, SpacelessRead>;
}

export const spacelessLifetimeEndActions = workspaceEndActions;

const readOf = ({ reads = {} }: SpacelessState, id: EntityId) => entityOf(reads, id);

const withRead = <S extends SpacelessState>(state: S, id: EntityId, read: SpacelessRead): S => ({
  ...state,
  reads: { ...state.reads, [id]: read },
});

const reset = <S extends SpacelessState>(state: S, initialState: S, organizationId?: EntityId): S => ({
  ...initialState,
  organizationId,
  revision: (state.revision ?? 0) + 1,
  reads: {},
});

/** Steps of a slice's reducer: each takes the slice state and gives the next one. */
export const spacelessIdReads = {
  reset,

  /** The first organization keeps the records; every later change drops them. */
  setOrganization: <S extends SpacelessState>(state: S, initialState: S, organizationId?: EntityId): S => {
    if (organizationId === state.organizationId) return state;
    if (state.organizationId || !organizationId) return reset(state, initialState, organizationId);
    return { ...state, organizationId };
  },

  start: <S extends SpacelessState>(
    state: S,
    id: EntityId,
    action: StoreAction,
    key: string,
    force = false,
  ): S => {
    const read = readOf(state, id);
    if (read?.loading && read.key === key && !force) {
      return withRead(state, id, { ...read, joined: [...(read.joined ?? []), action] });
    }
    const replaced = read?.loading
      ? [...(read.replaced ?? []), read.action, ...(read.joined ?? [])]
      : read?.replaced;
    return withRead(state, id, { action, key, loading: true, replaced });
  },

  /** Whether the answer to this action may still be applied. */
  accepts: (state: SpacelessState, id: EntityId, action: StoreAction) =>
    !readOf(state, id)?.replaced?.includes(action),

  dismiss: <S extends SpacelessState>(state: S, id: EntityId, action: StoreAction): S => {
    const read = readOf(state, id);
    if (!read?.replaced) return state;
    return withRead(state, id, { ...read, replaced: read.replaced.filter((other) => other !== action) });
  },

  /** Ends the read when this action leads it; answers of joined actions change nothing. */
  finish: <S extends SpacelessState>(state: S, id: EntityId, action: StoreAction, error?: ApiError): S => {
    const read = readOf(state, id);
    if (!read?.loading || read.action !== action) return state;
    return withRead(state, id, { ...read, loading: false, error });
  },
};

interface IdReadSteps<S, Start extends StoreAction, T> {
  idOf: (start: Start) => EntityId;
  /** Reads of one key share a request; without it, all of one id. */
  keyOf?: (start: Start) => string;
  isRestart?: (start: Start) => boolean | undefined;
  store: (state: S, record: T) => S;
  /** Where the record is gone, or no longer the member's to see. */
  remove?: (state: S, id: EntityId) => S;
}

/** The reads of single records, for `createSpacelessIdReader`. */
export const handleIdReads = <
  S extends SpacelessState,
  Start extends StoreAction,
  T extends { id: EntityId },
>(
  reducer: SliceReducer<S>,
  request: RequestCreator<T> & ((...args: never[]) => Start),
  { idOf, isRestart, keyOf = idOf, remove, store }: IdReadSteps<S, Start, T>,
) => {
  const { accepts, dismiss, finish, start } = spacelessIdReads;
  return reducer
    .handleAction(request, (state, action) =>
      start(state, idOf(action as Start), action, keyOf(action as Start), isRestart?.(action as Start)),
    )
    .handleAction(request.success, (state, { payload, meta }) => {
      // Other hosts may hand in a record that nobody asked for.
      const id = meta ? idOf(meta) : payload.id;
      if (!accepts(state, id, meta)) return dismiss(state, id, meta);
      return payload.id === id
        ? store(finish(state, id, meta), payload)
        : finish(state, id, meta, new ApiError(new Error(OTHER_RECORD)));
    })
    .handleAction(request.fail, (state, { payload, meta }) => {
      if (!meta) return state;
      const id = idOf(meta);
      if (!accepts(state, id, meta)) return dismiss(state, id, meta);
      const finished = finish(state, id, meta, payload);
      return remove && isUnavailableApiError(payload) ? remove(finished, id) : finished;
    });
};

/** Records of one organization: they go when another one becomes current, or with the workspace. */
export const dropWithOrganization = <S extends SpacelessState>(reducer: SliceReducer<S>, initialState: S) =>
  reducer
    .handleAction(organizationEntityActions.setCurrentItemId, (state, { payload }) =>
      spacelessIdReads.setOrganization(state, initialState, payload.id),
    )
    .handleAction(workspaceEndActions, (state) => spacelessIdReads.reset(state, initialState));

type Outcome<Response> = { ok: true; response: Response } | { ok: false; error: ApiError };

/**
 * Made once per fetch epic. The reader sends at most one request for a read, answers every fetch action,
 * and lets only the newest read of an id bring data.
 */
export const createSpacelessIdReader = <S extends SpacelessState>(state$: Observable<S>) => {
  const revisionOf = (state: S) => state.revision ?? 0;
  const running = new Map<StoreAction, { id: EntityId; outcome$: Observable<Outcome<unknown>> }>();
  const latest = new Map<EntityId, Observable<Outcome<unknown>>>();
  let latestRevision: number | undefined;

  return <Response, Fetch extends StoreAction>(
    action: Fetch,
    id: EntityId,
    /** The slice after its reducer has handled the fetch action. */
    state: S,
    request: (id: EntityId) => Observable<Response>,
    toSuccess: (response: Response, action: Fetch) => { result: StoreAction; related: StoreAction[] },
    toFail: (error: ApiError, action: Fetch) => StoreAction,
  ): Observable<StoreAction> => {
    const read = readOf(state, id);
    if (!read?.loading) return EMPTY;
    const primary = read.action;
    const revision = revisionOf(state);
    if (revision !== latestRevision) latest.clear();
    latestRevision = revision;

    const end = () => {
      running.delete(primary);
      // Only an earlier read that still runs may ask how the newest one ended.
      if (![...running.values()].some((other) => other.id === id)) latest.delete(id);
    };
    const send = () => {
      const outcome$: Observable<Outcome<Response>> = defer(() => request(id)).pipe(
        map((response) => ({ ok: true, response }) as const),
        catchError((error: ApiError) => of({ ok: false, error } as const)),
        finalize(end),
        shareReplay({ bufferSize: 1, refCount: true }),
      );
      running.set(primary, { id, outcome$ });
      latest.set(id, outcome$);
      return outcome$;
    };
    const own$ = (running.get(primary)?.outcome$ as Observable<Outcome<Response>> | undefined) ?? send();

    const answer = (outcome: Outcome<Response>) => {
      if (!outcome.ok) return of(toFail(outcome.error, action));
      const { related, result } = toSuccess(outcome.response, action);
      return from([...related, result]);
    };
    // Who waits for a replaced fetch hears how the newest read ended, but brings no data of its own.
    const answerReplaced = (outcome: Outcome<Response>) =>
      outcome.ok ? toSuccess(outcome.response, action).result : toFail(outcome.error, action);

    return own$.pipe(
      withLatestFrom(state$),
      filter(([, current]) => revisionOf(current) === revision),
      mergeMap(([outcome, current]) => {
        if (spacelessIdReads.accepts(current, id, action)) return answer(outcome);
        const newest$ = (latest.get(id) as Observable<Outcome<Response>> | undefined) ?? own$;
        return (newest$ === own$ ? of(outcome) : newest$.pipe(take(1))).pipe(map(answerReplaced));
      }),
      takeUntil(state$.pipe(filter((current) => revisionOf(current) !== revision))),
    );
  };
};

interface IdReadOptions<R extends RequestCreator, Response> {
  idOf?: (start: ActionOf<R>) => EntityId;
  /** As for `read`. Whoever waits for a replaced read gets its success alone. */
  results?: (
    response: Response,
    succeed: (answer: AnswerOf<R>) => StoreAction,
  ) => readonly (StoreAction | undefined)[];
}

/**
 * `read` for a slice whose reducer has `handleIdReads`: equal reads share a request, and only the newest one of an id
 * brings data. Made once for each epic.
 */
export const readById = <R extends RequestCreator, Response = AnswerOf<R>>(
  state$: Observable<SpacelessState>,
  request: R,
  call: (id: EntityId, start: ActionOf<R>) => Observable<Response>,
  {
    idOf = ({ payload }) => payload,
    results = (response, succeed) => [succeed(response as AnswerOf<R>)],
  }: IdReadOptions<R, Response> = {},
) => {
  const reader = createSpacelessIdReader(state$);
  const isSuccess = isActionOf(request.success);
  const toSuccess = (response: Response, start: ActionOf<R>) => {
    const actions = results(response, (answer) => request.success(answer, start));
    return {
      result: actions.find((action) => action && isSuccess(action))!,
      related: actions.filter((action) => action !== undefined && !isSuccess(action)) as StoreAction[],
    };
  };
  return (start: ActionOf<R>): Observable<StoreAction> =>
    state$.pipe(
      take(1),
      mergeMap((state) =>
        reader(
          start,
          idOf(start),
          state,
          (id) => call(id, start).pipe(bringsRecord(id)),
          toSuccess,
          request.fail,
        ),
      ),
    );
};
