import { map, merge, type Observable, switchMap, take } from 'rxjs';
import type { RuleApiService } from '@/api/engageServices';
import type { Rule } from '@/shared/records/rule';
import { type EntityId, isActionOf } from '@/store/core/actions';
import { organizationEntityActions, spaceEntityActions } from '@/store/core/contextActions';
import { whenNotAwaited, withCurrentId } from '@/store/core/lifetimes';
import type { Action$ } from '@/store/core/operators';
import { readEach, writeAwaited } from '@/store/core/requests';
import { restartWhenCut } from '@/store/core/rereads';
import { expectAnswer } from '../expectContext';
import { rulesActions } from './actions';
import { isAwaited, type RulesState, validEntity } from './reducer';

const { createItem, deleteItem, fetchActiveSpaceItems, fetchItem, fetchItems, reorderItems, updateItem } =
  rulesActions;

const MISMATCH = 'Rule response does not match the requested entity and organization.';

type State$ = Observable<RulesState>;
type Api = RuleApiService;

const expectRule = (state$: State$, rule$: Observable<Rule>, isMeant: (rule: Rule) => boolean) =>
  expectAnswer(
    state$,
    () => rule$,
    MISMATCH,
    (rule, state) => validEntity(state, rule) && isMeant(rule),
  );

/** The answer to a write, with the read of the whole list that is due after it. */
const withReload = <T>(state$: State$, answer$: Observable<T>) =>
  state$.pipe(
    take(1),
    switchMap(({ organizationId }) =>
      answer$.pipe(
        map((answer) => ({
          answer,
          reload: organizationId ? fetchItems({ organizationId, refetch: true }) : undefined,
        })),
      ),
    ),
  );

/** Which requests run, and whose answers count, is the reducer's to say. */
export const rulesEpics = {
  fetchActiveSpaceItems: (action$: Action$, organizationId$: Observable<EntityId | undefined>) =>
    withCurrentId(
      action$,
      [
        fetchActiveSpaceItems,
        organizationEntityActions.setCurrentItemId,
        spaceEntityActions.setCurrentItemId,
      ],
      organizationId$,
    ).pipe(map(([, organizationId]) => fetchItems({ organizationId }))),

  fetchItems: (action$: Action$, state$: State$, ruleApi: Api) =>
    merge(
      readEach(
        action$,
        fetchItems,
        ({ payload: { organizationId } }) =>
          expectAnswer(
            state$,
            () => ruleApi.getOrganizationRules(organizationId),
            MISMATCH,
            (rules, state) => rules.every((rule) => validEntity(state, rule)),
          ),
        { until: whenNotAwaited(state$, isAwaited) },
      ),
      restartWhenCut(
        action$,
        state$,
        fetchItems,
        isActionOf([createItem.success, deleteItem.success, reorderItems.success, updateItem.success]),
      ),
    ),

  fetchItem: (action$: Action$, state$: State$, ruleApi: Api) =>
    readEach(
      action$,
      fetchItem,
      ({ payload: { id } }) => expectRule(state$, ruleApi.getRule(id), (rule) => rule.id === id),
      { until: whenNotAwaited(state$, isAwaited) },
    ),

  createItem: (action$: Action$, state$: State$, ruleApi: Api) =>
    writeAwaited(
      action$,
      createItem,
      state$,
      isAwaited,
      ({ payload: { spaceId, item } }) =>
        withReload(
          state$,
          expectRule(state$, ruleApi.createRule(spaceId, item), (rule) => rule.spaceId === spaceId),
        ),
      ({ answer: rule, reload }, succeed, { payload: { isCurrentSpace } }) => [
        succeed({ rule, isCurrentSpace }),
        reload,
      ],
    ),

  updateItem: (action$: Action$, state$: State$, ruleApi: Api) =>
    writeAwaited(
      action$,
      updateItem,
      state$,
      isAwaited,
      ({ payload: { id, item } }) =>
        withReload(
          state$,
          expectRule(state$, ruleApi.updateRule(id, item), (rule) => rule.id === id),
        ),
      ({ answer: rule, reload }, succeed) => [succeed(rule), reload],
    ),

  deleteItem: (action$: Action$, state$: State$, ruleApi: Api) =>
    writeAwaited(
      action$,
      deleteItem,
      state$,
      isAwaited,
      ({ payload: { id } }) => withReload(state$, ruleApi.deleteRule(id)),
      ({ reload }, succeed, { payload: { id } }) => [succeed(id), reload],
    ),

  reorderItems: (action$: Action$, state$: State$, ruleApi: Api) =>
    writeAwaited(
      action$,
      reorderItems,
      state$,
      isAwaited,
      ({ payload: { spaceId, ids } }) => withReload(state$, ruleApi.updateRuleWeights(spaceId, ids)),
      ({ reload }, succeed, { payload: { ids } }) => [succeed(ids), reload],
    ),
};
