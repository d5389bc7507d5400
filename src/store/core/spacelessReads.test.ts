/*
 * Runs the reducer steps and the reader together in a small slice of contacts. `dispatch` first
 * reduces an action, then hands a fetch to the reader along with the new state, and dispatches
 * each answer in turn. `answer` lets the request of a given position succeed, so a test decides
 * which of several requests ends first. The reader and the reducer tell fetches apart by the
 * identity of the action object, which is why `dispatch` returns it.
 */
import { BehaviorSubject, Subject } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import { createActionFactory, createApiActionNames, type StoreAction } from './actions';
import { createReducer } from './reducers';
import { createSpacelessIdReader, type SpacelessState, spacelessIdReads } from './spacelessReads';

const names = createApiActionNames('@contacts/fetchItem');
const fetchItem = createActionFactory(names.init)<string, { restart: boolean }>();
/**
 * The meta is the fetch action itself, not a copy: `accepts` and `finish` compare it by identity.
 */
const fetchItemSuccess = createActionFactory(names.success)<string, StoreAction<string>>();
const fetchItemFail = createActionFactory(names.fail)<ApiError, StoreAction<string>>();
const setOrganization = createActionFactory('@organizations/setCurrentItemId')<string | undefined>();
const related = { type: '@related' } as StoreAction;

interface ContactsState extends SpacelessState {
  /** What the answers have stored, in order. */
  stored: string[];
}
const initialState: ContactsState = { reads: {}, stored: [] };

/** A slice as they all work, whose requests answer when the test says so. */
const createContacts = () => {
  // An answer is stored only while its action is accepted. That of a replaced fetch just takes the
  // action off the `replaced` list. Joined fetches are accepted, so each of them adds its text to
  // `stored`.
  const reducer = createReducer(initialState)
    .handleAction(fetchItem, (state, action) =>
      spacelessIdReads.start(state, action.payload, action, action.payload, action.meta?.restart),
    )
    .handleAction(fetchItemSuccess, (state, { payload, meta }) =>
      spacelessIdReads.accepts(state, meta.payload, meta)
        ? { ...spacelessIdReads.finish(state, meta.payload, meta), stored: [...state.stored, payload] }
        : spacelessIdReads.dismiss(state, meta.payload, meta),
    )
    .handleAction(fetchItemFail, (state, { payload, meta }) =>
      spacelessIdReads.accepts(state, meta.payload, meta)
        ? spacelessIdReads.finish(state, meta.payload, meta, payload)
        : spacelessIdReads.dismiss(state, meta.payload, meta),
    )
    .handleAction(setOrganization, (state, { payload }) =>
      spacelessIdReads.setOrganization(state, initialState, payload),
    );
  const state$ = new BehaviorSubject(initialState);
  const requests: Subject<string>[] = [];
  const answers: StoreAction[] = [];
  // One reader serves all fetches, since it remembers the running requests; a reader for each
  // fetch could not share them.
  const reader = createSpacelessIdReader(state$);
  const dispatch = <A extends StoreAction>(action: A) => {
    // Must come before the reader, which gives nothing unless the state already shows the read as
    // loading.
    state$.next(reducer(state$.value, action));
    if (action.type === names.init) {
      reader(
        action,
        action.payload,
        state$.value,
        () => {
          const request = new Subject<string>();
          requests.push(request);
          return request;
        },
        (response, start) => ({ result: fetchItemSuccess(response, start), related: [related] }),
        (error, start) => fetchItemFail(error, start),
      ).subscribe((answer) => {
        answers.push(answer);
        dispatch(answer);
      });
    }
    return action;
  };
  const answer = (i: number, text: string) => {
    requests[i].next(text);
    requests[i].complete();
  };
  return { dispatch, answer, requests, answers, state$ };
};

// The second fetch joins the first, so one response gives two rounds of answers, each with the
// related action before the success.
it('sends one request for two equal fetches and answers both', () => {
  const { dispatch, answer, answers, requests, state$ } = createContacts();
  const first = dispatch(fetchItem('7'));
  const second = dispatch(fetchItem('7'));
  expect(requests).toHaveLength(1);
  answer(0, 'Ada');
  expect(answers).toEqual([
    related,
    fetchItemSuccess('Ada', first),
    related,
    fetchItemSuccess('Ada', second),
  ]);
  expect(state$.value.reads?.['7'].loading).toBe(false);
});

// The restart puts `old` on the `replaced` list and sends a second request. The response to the
// first one brings no answer; `old` waits until the newest read fails and then gets that error
// under its own action. Its answer is dismissed, which leaves `replaced` empty.
it('stores only the newest read; a replaced fetch hears how that one ended', () => {
  const { dispatch, answer, answers, requests, state$ } = createContacts();
  const old = dispatch(fetchItem('7'));
  const fresh = dispatch(fetchItem('7', { restart: true }));
  answer(0, 'old');
  expect(answers).toEqual([]);
  const error = new ApiError(new Error('gone'));
  requests[1].error(error);
  expect(answers.map(({ type }) => type)).toEqual([names.fail, names.fail]);
  // The newest fetch is answered first, because it listened to its request before the replaced one
  // did.
  expect(answers[0].meta).toBe(fresh);
  expect(answers[1].meta).toBe(old);
  expect(state$.value).toMatchObject({ stored: [], reads: { 7: { loading: false, error, replaced: [] } } });
});

it('drops the answer that comes after a change of organization', () => {
  const { dispatch, answer, answers, state$ } = createContacts();
  dispatch(setOrganization('12'));
  // Going from no organization to the first one is no reset, so no revision is set.
  expect(state$.value.revision).toBeUndefined();
  dispatch(fetchItem('7'));
  dispatch(setOrganization('13'));
  // The change to `13` has raised the revision to 1, while the fetch began under 0, so the reader
  // has already stopped listening.
  answer(0, 'of organization 12');
  expect(answers).toEqual([]);
  expect(state$.value).toEqual({ ...initialState, organizationId: '13', revision: 1 });
  // Setting the current organization again must give back the same object and not drop the
  // records.
  expect(spacelessIdReads.setOrganization(state$.value, initialState, '13')).toBe(state$.value);
});
