import { BrandVoicesApiService } from '@/api/brandVoiceServices';
import { CustomVariableApiService } from '@/api/customVariableServices';
import { LinkPresetApiService } from '@/api/linkPresetServices';
import { refusal } from '@/api/testing/refusal';
import type { StoreAction } from '@/store/core/actions';
import { bindEpic, service, watch } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import { currentOrganizationId$ } from '@/store/core/operators';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { organizationsActions } from '@/store/workspace/organizations/actions';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { userActions } from '@/store/workspace/user/actions';
import { brandVoicesActions } from './brandVoices/actions';
import { brandVoicesEpics } from './brandVoices/epics';
import { createBrandVoicesReducer } from './brandVoices/reducer';
import { BrandVoicesSelectors } from './brandVoices/selectors';
import { customVariablesActions } from './customVariables/actions';
import { customVariablesEpics } from './customVariables/epics';
import { createCustomVariablesReducer } from './customVariables/reducer';
import { CustomVariablesSelectors } from './customVariables/selectors';
import { linkPresetsActions } from './linkPresets/actions';
import { linkPresetsEpics } from './linkPresets/epics';
import { createLinkPresetsReducer } from './linkPresets/reducer';
import { LinkPresetsSelectors } from './linkPresets/selectors';

const adapter = createEntityAdapter<any>();
const emptyState = adapter.getInitialState({ loading: false, loaded: false });

const record = (id: string, more: object = {}): any => ({
  id,
  organizationId: 'o',
  spaceId: 's',
  spaceIds: ['s'],
  isActive: true,
  ...more,
});

const voices = {
  actions: brandVoicesActions,
  epics: brandVoicesEpics,
  reducer: createBrandVoicesReducer(emptyState, adapter),
  selectors: new BrandVoicesSelectors((state: any) => state.slice, spacesSelectors),
  token: BrandVoicesApiService,
  list: 'getOrgBrandVoices',
  update: 'update',
  creation: { spaceId: 's', item: {} },
};
const variables = {
  actions: customVariablesActions,
  epics: customVariablesEpics,
  reducer: createCustomVariablesReducer(emptyState, adapter),
  selectors: new CustomVariablesSelectors((state: any) => state.slice, spacesSelectors),
  token: CustomVariableApiService,
  list: 'getOrgItems',
  update: 'update',
  creation: { organizationId: 'o', item: {} },
};
const presets = {
  actions: linkPresetsActions,
  epics: linkPresetsEpics,
  reducer: createLinkPresetsReducer(emptyState, adapter),
  selectors: new LinkPresetsSelectors((state: any) => state.slice, spacesSelectors),
  token: LinkPresetApiService,
  list: 'fetchOrgItems',
  update: 'updatePreset',
  creation: { spaceId: 's', item: {} },
};

type Directory = typeof voices | typeof variables | typeof presets;

/** A host that has mounted one of them, in a chosen organization and space. */
const open = ({ epics, reducer, selectors, token, list, update }: Directory) => {
  const own = [watch(selectors.state as any), service(token as any)];
  const { fetchActiveSpaceItems, ...others } = epics as Record<string, any>;
  delete others.fetchActiveOrgItems;
  const withoutState = ['addChannelValue', 'bulkUpdateChannelValues'];
  const bindings = Object.entries(others).map(([name, epic]) => [
    name,
    bindEpic(epic, ...((withoutState.includes(name) ? own.slice(1) : own) as any)),
  ]);
  const host = createTestWorkspace(
    {
      slice: {
        ...Object.fromEntries(bindings),
        start: bindEpic(fetchActiveSpaceItems, currentOrganizationId$),
      },
    },
    { unmounted: { slice: reducer as any } },
  );
  host.dispatch(organizationsActions.setCurrentItemId('o'), spacesActions.setCurrentItemId('s'));
  const call = (method: string) => `${token.name}.${method}`;
  const shown = () => host.read(selectors.all as any as (state: any) => any[]).map(({ id }) => id);
  const state = () => (host.state() as any).slice;
  return { ...host, shown, slice: state, LIST: call(list), UPDATE: call(update), call };
};

const openLoaded = (directory: Directory, ...records: any[]) => {
  const host = open(directory);
  host.answer(host.LIST, records.length > 0 ? records : [record('a'), record('b')]);
  return host;
};

describe.each([
  ['brand voices', voices as any],
  ['custom variables', variables as any],
  ['link presets', presets as any],
])('%s', (_name, directory: Directory) => {
  const { fetchItem, fetchItems, createItem, updateItem, removeOne } = directory.actions as any;

  it('are read once for an organization, and shown space by space', () => {
    const { dispatch, shown, sentCount, LIST } = openLoaded(
      directory,
      record('a'),
      record('b', { spaceId: 's2', spaceIds: ['s2'] }),
    );
    expect(shown()).toEqual(['a']);
    dispatch(fetchItems('o'), spacesActions.setCurrentItemId('s2'));
    expect(shown()).toEqual(['b']);
    expect(sentCount(LIST)).toBe(1);
    dispatch(fetchItems('o', { refetch: true }));
    expect(sentCount(LIST)).toBe(2);
  });

  it.each([
    [
      'a list with a stranger’s record keeps what was there',
      [record('x', { organizationId: 'o2' })],
      ['a', 'b'],
    ],
    ['an empty one empties it', [], []],
  ])('%s', (_why, answer, ids) => {
    const { answer: respond, dispatch, shown, slice, LIST } = openLoaded(directory);
    dispatch(fetchItems('o', { refetch: true }));
    respond(LIST, answer);
    expect(shown()).toEqual(ids);
    expect(slice()).toMatchObject({ loading: false, loaded: true });
    expect(Boolean(slice().collectionError)).toBe(answer.length > 0);
  });

  it.each([
    [404, [], false],
    [500, ['a', 'b'], true],
  ])('after a list refused with %s this is left', (status, ids, loaded) => {
    const { dispatch, refuse, shown, slice, LIST } = openLoaded(directory);
    dispatch(fetchItems('o', { refetch: true }));
    refuse(LIST, refusal(status));
    expect(shown()).toEqual(ids);
    expect(slice()).toMatchObject({
      organizationId: 'o',
      loaded,
      collectionError: { httpStatusCode: status },
    });
  });

  it('a removal that cuts the first read short starts it again, once', () => {
    const { answer, dispatch, sentCount, shown, LIST } = open(directory);
    dispatch(removeOne('a'));
    expect(sentCount(LIST)).toBe(2);
    answer(LIST, [record('b')]);
    expect(shown()).toEqual(['b']);
    expect(sentCount(LIST)).toBe(2);
  });

  it('an answer that comes after another organization was chosen, or after sign-out, changes nothing', () => {
    const { answer, dispatch, shown, slice, waiting, LIST } = openLoaded(directory);
    dispatch(createItem(directory.creation), organizationsActions.setCurrentItemId('o2'));
    expect(waiting(LIST)).toEqual([['o2']]);
    dispatch(userActions.logout());
    expect(waiting(LIST)).toEqual([]);
    expect(shown()).toEqual([]);
    expect(slice().organizationId).toBeUndefined();
    expect(() => answer(LIST, [record('a')])).toThrow();
  });

  it('a change shows its answer, and refused for good the record goes', () => {
    const { answer, dispatch, read, refuse, shown, UPDATE } = openLoaded(directory);
    dispatch(updateItem({ id: 'a', item: {} }));
    answer(UPDATE, record('a', { name: 'new' }));
    expect((read(directory.selectors.itemById('a') as any) as any).name).toBe('new');
    dispatch(updateItem({ id: 'b', item: {} }));
    refuse(UPDATE, refusal(500));
    expect(shown()).toEqual(['a', 'b']);
    dispatch(updateItem({ id: 'b', item: {} }));
    refuse(UPDATE, refusal(403));
    expect(shown()).not.toContain('b');
  });

  it('another record than the one asked for is a failure', () => {
    const { answer, call, dispatch, read, shown } = openLoaded(directory);
    dispatch(fetchItem('c'));
    answer(call('getById'), record('d'));
    expect(shown()).toEqual(['a', 'b']);
    expect(read(directory.selectors.errorById('c') as any)).toMatchObject({
      message: expect.stringContaining('does not match the requested context.'),
    });
  });
});

it('variables are read again after a change, and a record that has gone does not come back with its answer', () => {
  const { answer, dispatch, sentCount, shown, slice, LIST, UPDATE } = openLoaded(variables);
  const { removeOne, updateItem } = customVariablesActions;
  dispatch(updateItem({ id: 'a', item: {} }), removeOne('a'));
  answer(UPDATE, record('a'));
  expect(shown()).toEqual(['b']);
  expect(slice().loaded).toBe(true);
  expect(sentCount(LIST)).toBe(2);
});

it('values of many channels are saved in turn', () => {
  const { answer, call, dispatch, read, waiting } = openLoaded(variables);
  const { bulkUpdateChannelValues } = customVariablesActions;
  const SAVE = call('bulkUpdateChannelValues');
  dispatch(
    bulkUpdateChannelValues({ spaceId: 's', changes: [1] }),
    bulkUpdateChannelValues({ spaceId: 's', changes: [2] }),
  );
  expect(waiting(SAVE)).toEqual([['s', [1]]]);
  answer(SAVE, [record('a', { channelValues: 'one' }), record('gone')]);
  expect(waiting(SAVE)).toEqual([['s', [2]]]);
  expect(read(variables.selectors.itemById('a'))?.channelValues).toBe('one');
  expect(read(variables.selectors.itemById('gone'))).toBeUndefined();
});

it('a variable is available in the spaces that it lists, and in all where the list is null', () => {
  const { read } = openLoaded(
    variables,
    record('everywhere', { spaceIds: null }),
    record('nowhere', { spaceIds: undefined }),
    record('here'),
  );
  const ids = (spaceId?: string) => read(variables.selectors.bySpace(spaceId)).map(({ id }) => id);
  expect([ids('s'), ids('s2'), ids()]).toEqual([['everywhere', 'here'], ['everywhere'], []]);
});

it('a space has one default preset, and the newest of two changes counts', () => {
  const host = openLoaded(
    presets,
    record('a', { isDefault: true }),
    record('b'),
    record('c', { spaceId: 's2' }),
  );
  const { setAsDefault, updateItem } = linkPresetsActions;
  const defaults = () => host.read(presets.selectors.defaultPreset)?.id;
  const SET = host.call('setDefault');
  host.dispatch(setAsDefault({ id: 'b', isDefault: true }));
  host.answer(SET, {});
  expect(defaults()).toBe('b');
  host.dispatch(setAsDefault({ id: 'b', isDefault: false }));
  host.answer(SET, {});
  expect(defaults()).toBeUndefined();

  const update = (name: string): StoreAction => updateItem({ id: 'a', item: { name } });
  host.dispatch(update('one'), update('two'), updateItem({ id: 'unknown', item: {} }));
  expect(host.waiting(host.UPDATE)).toEqual([['a', { name: 'two' }]]);
});
