import { CustomFieldApiService } from '@/api/customFieldServices';
import { EngageBrandKeywordApiService, RuleApiService } from '@/api/engageServices';
import { SpaceApiService } from '@/api/spaceServices';
import { refusal } from '@/api/testing/refusal';
import { service, watch } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import { currentOrganizationId$ } from '@/store/core/operators';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { organizationsActions } from '@/store/workspace/organizations/actions';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { userActions } from '@/store/workspace/user/actions';
import { bindAll } from './bindAllForTests';
import { brandKeywordsActions } from './brandKeywords/actions';
import { brandKeywordsEpics } from './brandKeywords/epics';
import { createBrandKeywordsReducer } from './brandKeywords/reducer';
import { BrandKeywordsSelectors } from './brandKeywords/selectors';
import { customFieldsActions } from './customFields/actions';
import { customFieldsEpics } from './customFields/epics';
import { createCustomFieldsReducer } from './customFields/reducer';
import { CustomFieldsSelectors } from './customFields/selectors';
import { rulesActions } from './rules/actions';
import { rulesEpics } from './rules/epics';
import { createRulesReducer } from './rules/reducer';
import { RulesSelectors } from './rules/selectors';
import { spaceContextsActions } from './spaceContexts/actions';
import { spaceContextsEpics } from './spaceContexts/epics';
import { createSpaceContextsReducer } from './spaceContexts/reducer';
import { SpaceContextsSelectors } from './spaceContexts/selectors';

const adapter = createEntityAdapter<any>();
const emptyState: any = adapter.getInitialState({ loading: false, loaded: false });
const slice = (state: any) => state.slice;

const record = (id: string, more: object = {}): any => ({ id, organizationId: 'o', spaceId: 's', ...more });

const fields = {
  actions: customFieldsActions,
  epics: customFieldsEpics,
  reducer: createCustomFieldsReducer(emptyState, adapter),
  selectors: new CustomFieldsSelectors(slice, spacesSelectors),
  api: CustomFieldApiService,
  calls: { list: 'getOrganizationFields', read: 'getById', create: 'create', update: 'update' },
  readOf: (id: string) => customFieldsActions.fetchItem({ id, organizationId: 'o' }),
  again: { force: true },
};
const rules = {
  actions: rulesActions,
  epics: rulesEpics,
  reducer: createRulesReducer(emptyState, adapter),
  selectors: new RulesSelectors(slice, spacesSelectors),
  api: RuleApiService,
  calls: { list: 'getOrganizationRules', read: 'getRule', create: 'createRule', update: 'updateRule' },
  readOf: (id: string) => rulesActions.fetchItem({ id, organizationId: 'o' }),
  again: { refetch: true },
};
const keywords = {
  actions: brandKeywordsActions,
  epics: brandKeywordsEpics,
  reducer: createBrandKeywordsReducer(emptyState, adapter),
  selectors: new BrandKeywordsSelectors(slice, spacesSelectors),
  api: EngageBrandKeywordApiService,
  calls: {
    list: 'getOrganizationKeywords',
    read: 'getById',
    create: 'createKeyword',
    update: 'updateKeyword',
  },
  readOf: (id: string) => brandKeywordsActions.fetchItem(id),
  again: { refetch: true },
};

type Directory = typeof fields | typeof rules | typeof keywords;

/** A host that has mounted one of them, in a chosen organization and space. */
const open = ({ actions, api, calls, epics, reducer, selectors }: Directory) => {
  const { fetchActiveSpaceItems, ...others } = epics;
  const host = createTestWorkspace(
    {
      slice: {
        ...bindAll({ fetchActiveSpaceItems }, currentOrganizationId$),
        ...bindAll(others, watch(slice), service(api as any)),
      },
    },
    { unmounted: { slice: reducer as any } },
  );
  host.dispatch(organizationsActions.setCurrentItemId('o'), spacesActions.setCurrentItemId('s'));
  const call = (name: keyof typeof calls) => `${api.name}.${calls[name]}`;
  return {
    ...host,
    actions: actions as any,
    selectors: selectors as any,
    slice: () => slice(host.state()),
    shown: () => host.read(selectors.all as any as (state: any) => any[]).map(({ id }) => id),
    LIST: call('list'),
    READ: call('read'),
    CREATE: call('create'),
    UPDATE: call('update'),
  };
};

const openLoaded = (directory: Directory, ...records: any[]) => {
  const host = open(directory);
  host.answer(host.LIST, records.length > 0 ? records : [record('a'), record('b')]);
  return host;
};

describe.each<[string, Directory]>([
  ['custom fields', fields],
  ['rules', rules],
  ['brand keywords', keywords],
])('%s', (_name, directory) => {
  it('are read once for an organization, and shown space by space', () => {
    const { actions, dispatch, sentCount, shown, LIST } = openLoaded(
      directory,
      record('a'),
      record('b', { spaceId: 's2' }),
    );
    dispatch(actions.fetchActiveSpaceItems(), actions.fetchItems({ organizationId: 'another' }));
    expect([shown(), sentCount(LIST)]).toEqual([['a'], 1]);
    dispatch(spacesActions.setCurrentItemId('s2'));
    expect(shown()).toEqual(['b']);
  });

  it('a list with a stranger in it counts for nothing', () => {
    const { answer, shown, slice: held, LIST } = open(directory);
    answer(LIST, [record('a'), record('x', { organizationId: 'another' })]);
    expect([shown(), held().loading, held().loaded]).toEqual([[], false, false]);
  });

  it('are gone when they are no longer listed, or closed to the member', () => {
    const { actions, answer, dispatch, refuse, shown, slice: held, LIST } = openLoaded(directory);
    const readAgain = () => dispatch(actions.fetchItems({ organizationId: 'o', ...directory.again }));
    readAgain();
    answer(LIST, [record('b')]);
    expect([shown(), held().ids]).toEqual([['b'], ['b']]);
    readAgain();
    refuse(LIST, refusal(500));
    expect(shown()).toEqual(['b']);
    readAgain();
    refuse(LIST, refusal(403));
    expect([held().ids, held().organizationId]).toEqual([[], 'o']);
  });

  it('a single one is read beside the list, and its refusal is told', () => {
    const {
      answer,
      dispatch,
      read,
      refuse,
      selectors,
      sentCount,
      shown,
      slice: held,
      READ,
    } = openLoaded(directory);
    dispatch(directory.readOf('c'), directory.readOf('c'));
    expect([sentCount(READ), read(selectors.loadingById('c'))]).toEqual([1, true]);
    answer(READ, record('c'));
    expect([shown(), held().ids, read(selectors.loadingById('c'))]).toEqual([
      ['a', 'b'],
      ['a', 'b', 'c'],
      false,
    ]);
    const gone = refusal(404);
    dispatch(directory.readOf('d'));
    refuse(READ, gone);
    expect(read(selectors.errorById('d'))).toBe(gone);
    dispatch(directory.readOf('d'));
    expect(read(selectors.errorById('d'))).toBeUndefined();
    answer(READ, record('another'));
    expect(held().ids).not.toContain('another');
  });

  it('a new one is listed, and none that came for another space', () => {
    const { actions, answer, dispatch, shown, CREATE } = openLoaded(directory);
    const create = () => dispatch(actions.createItem({ spaceId: 's', item: {} }));
    create();
    answer(CREATE, record('new'));
    create();
    answer(CREATE, record('x', { spaceId: 's2' }));
    expect(shown()).toEqual(['a', 'b', 'new']);
  });

  it('of two changes of one only the newer counts, and none after another organization was chosen', () => {
    const { actions, answer, dispatch, slice: held, waiting, UPDATE } = openLoaded(directory);
    const update = (name: string) => dispatch(actions.updateItem({ id: 'a', item: { name } }));
    update('older');
    update('newer');
    expect(waiting(UPDATE)).toEqual([['a', { name: 'newer' }]]);
    answer(UPDATE, record('a', { name: 'newer' }));
    expect(held().entities.a.name).toBe('newer');

    update('late');
    dispatch(organizationsActions.setCurrentItemId('o2'));
    expect([waiting(UPDATE), held().ids, held().organizationId]).toEqual([[], [], 'o2']);
  });

  it('a change that finds its record gone removes it', () => {
    const { actions, dispatch, refuse, shown, UPDATE } = openLoaded(directory);
    dispatch(actions.updateItem({ id: 'a', item: {} }));
    refuse(UPDATE, refusal(404));
    expect(shown()).toEqual(['b']);
  });

  it('nothing stays of a member who signed out', () => {
    const { dispatch, slice: held, waiting, READ } = openLoaded(directory);
    dispatch(directory.readOf('c'), userActions.logout());
    expect([waiting(READ), held().ids, held().directoryIds, held().organizationId]).toEqual([
      [],
      [],
      [],
      undefined,
    ]);
  });
});

describe('custom fields', () => {
  const select = (...options: string[]) =>
    record('a', { type: 'select', select: { options: options.map((id) => ({ id })) } });

  it('go by their weight, and those without one come last', () => {
    const { dispatch, answer, shown } = openLoaded(
      fields,
      record('none'),
      record('b', { weight: 2 }),
      record('a', { weight: 1 }),
    );
    expect(shown()).toEqual(['a', 'b', 'none']);
    dispatch(customFieldsActions.reorderItems({ spaceId: 's', ids: ['b', 'unknown', 'none', 'a'] }));
    answer('CustomFieldApiService.reorder', undefined);
    expect(shown()).toEqual(['b', 'none', 'a']);
  });

  it('the choices of a select field change one by one', () => {
    const { answer, dispatch, read } = openLoaded(
      fields,
      select('x', 'y'),
      record('text', { type: 'textfield' }),
    );
    const { createOption, deleteOption, reorderOptions, updateOption } = customFieldsActions;
    const shown = () => read(fields.selectors.itemById('a'))?.select;
    dispatch(createOption({ id: 'a', item: {} }));
    answer('CustomFieldApiService.createOption', { id: 'z' });
    dispatch(updateOption({ id: 'a', optionId: 'x', item: {} }));
    answer('CustomFieldApiService.updateOption', { id: 'x', label: 'X' });
    dispatch(reorderOptions({ id: 'a', optionIds: ['z', 'unknown', 'x', 'y'] }));
    answer('CustomFieldApiService.reorderOptions', undefined);
    dispatch(deleteOption({ id: 'a', optionId: 'y' }));
    answer('CustomFieldApiService.deleteOption', undefined);
    expect(shown()).toEqual({ options: [{ id: 'z' }, { id: 'x', label: 'X' }] });

    dispatch(createOption({ id: 'text', item: {} }));
    answer('CustomFieldApiService.createOption', { id: 'o' });
    expect(read(fields.selectors.itemById('text'))).toEqual(record('text', { type: 'textfield' }));
  });
});

it.each<[string, Directory]>([
  ['fields', fields],
  ['keywords', keywords],
])('a write that overtakes the first read of the %s starts it again', (_name, directory) => {
  const { actions, answer, dispatch, sentCount, shown, CREATE, LIST, UPDATE } = open(directory);
  dispatch(actions.createItem({ spaceId: 's', item: {} }));
  answer(CREATE, record('new'));
  expect([sentCount(LIST), shown()]).toEqual([2, ['new']]);
  answer(LIST, [record('new'), record('a')]);
  dispatch(actions.updateItem({ id: 'a', item: {} }));
  answer(UPDATE, record('a'));
  expect([sentCount(LIST), shown()]).toEqual([2, ['new', 'a']]);
});

describe('rules', () => {
  it('the list is read again after each write that succeeded, and after no other', () => {
    const { actions, answer, dispatch, refuse, sentCount, waiting, LIST, UPDATE } = openLoaded(rules);
    dispatch(actions.updateItem({ id: 'a', item: {} }));
    refuse(UPDATE, refusal(500));
    expect(sentCount(LIST)).toBe(1);
    for (const id of ['a', 'b']) {
      dispatch(actions.updateItem({ id, item: {} }));
      answer(UPDATE, record(id));
    }
    expect([sentCount(LIST), waiting(LIST)]).toEqual([3, [['o']]]);
  });

  it('are told apart by kind, space by space', () => {
    const { answer, dispatch, read } = openLoaded(
      rules,
      record('x', { spaceId: 's2', type: 'post' }),
      record('b', { weight: 2 }),
      record('n', { type: 'notificationOnly', weight: 0 }),
      record('a', { weight: 1, type: 'inboundOnly' }),
    );
    const { selectors } = rules;
    const ids = (selector: any) => read<any[]>(selector).map(({ id }) => id);
    expect(ids(selectors.org)).toEqual(['x', 'n', 'a', 'b']);
    expect([
      ids(selectors.inboundRules),
      ids(selectors.plannerRules),
      ids(selectors.orgPlannerRules),
    ]).toEqual([['a', 'b'], [], ['x']]);
    dispatch(rulesActions.reorderItems({ spaceId: 's', ids: ['b', 'x', 'a'] }));
    answer('RuleApiService.updateRuleWeights', undefined);
    expect(['b', 'x', 'a'].map((id) => read(selectors.itemById(id))?.weight)).toEqual([0, undefined, 1]);
  });
});

it('keywords of some spaces are read without touching the others', () => {
  const {
    answer,
    dispatch,
    read,
    slice: held,
    LIST,
  } = openLoaded(
    keywords,
    record('a'),
    record('gone', { spaceId: 's2' }),
    record('b', { isActive: true, isDeleted: false }),
  );
  const { fetchItems } = brandKeywordsActions;
  dispatch(fetchItems({ organizationId: 'o', spaceIds: ['s2'] }));
  answer(LIST, [record('new', { spaceId: 's2' })]);
  expect(held().directoryIds).toEqual(['a', 'b', 'new']);
  expect(read(keywords.selectors.active).map(({ id }) => id)).toEqual(['b']);
  dispatch(fetchItems({ organizationId: 'o', spaceIds: ['s2'] }));
  answer(LIST, [record('a')]);
  expect(held().directoryIds).toEqual(['a', 'b', 'new']);
});

describe('what a member may do in each space', () => {
  const { evict, fetchContext, refetchAll } = spaceContextsActions;
  const contexts = new SpaceContextsSelectors(slice, spacesSelectors);
  const MEMBERSHIP = 'SpaceApiService.getSpaceMembership';

  const openContexts = () => {
    const { fetchContext: read, refetchAll: readAll } = spaceContextsEpics;
    const host = createTestWorkspace(
      {
        slice: {
          ...bindAll({ read }, watch(slice), service(SpaceApiService)),
          ...bindAll({ readAll }, watch(slice)),
        },
      },
      { unmounted: { slice: createSpaceContextsReducer() as any } },
    );
    host.dispatch(organizationsActions.setCurrentItemId('o'));
    const ask = (spaceId: string, more?: object) =>
      host.dispatch(fetchContext({ organizationId: 'o', spaceId, ...more }));
    const reply = (spaceId: string, isAdmin = false) => {
      host.answer(MEMBERSHIP, { spaceId, isAdmin });
      host.answer('SpaceApiService.getSpaceSettings', { name: spaceId });
      host.answer('SpaceApiService.getProfilePublishPermissions', { c: ['POST_CREATE'] });
    };
    const usable = () => Object.keys(host.read(contexts.usableContexts));
    return { ...host, ask, reply, usable };
  };

  it('is read once, and stays usable while it is read again', () => {
    const { ask, read, refuse, reply, sentCount, usable } = openContexts();
    ask('a');
    ask('a');
    reply('a', true);
    ask('a');
    expect([sentCount(MEMBERSHIP), usable()]).toEqual([1, ['a']]);
    ask('a', { refetch: true });
    refuse('SpaceApiService.getSpaceSettings', refusal(500));
    expect([usable(), read(contexts.adminSpaceIds)]).toEqual([['a'], ['a']]);
    expect(read(contexts.context('a'))).toMatchObject({ loading: false, error: { httpStatusCode: 500 } });
    expect(contexts.usableContext('a')).toBe(contexts.usableContext('a'));
  });

  it('one refusal closes the space, and a membership of another one is no answer', () => {
    const { ask, dispatch, read, refuse, reply, sentCount, usable } = openContexts();
    ask('a');
    refuse('SpaceApiService.getProfilePublishPermissions', refusal(404));
    ask('b');
    reply('another');
    ask('c');
    reply('c');
    ask('running');
    expect([usable(), read(contexts.context('a'))?.denied, read(contexts.context('b'))?.denied]).toEqual([
      ['c'],
      true,
      undefined,
    ]);
    dispatch(refetchAll());
    expect(sentCount(MEMBERSHIP)).toBe(4 + 3);
  });

  it('an answer that comes after the space was closed, or another organization chosen, is none', () => {
    const { ask, dispatch, reply, usable, waiting } = openContexts();
    ask('a');
    dispatch(evict('a'), evict('unknown'));
    expect(waiting(MEMBERSHIP)).toEqual([]);
    ask('b');
    reply('b');
    dispatch(organizationsActions.setCurrentItemId('o'));
    expect(usable()).toEqual(['b']);
    dispatch(organizationsActions.setCurrentItemId('o2'));
    ask('c');
    expect([usable(), waiting(MEMBERSHIP)]).toEqual([[], []]);
  });
});
