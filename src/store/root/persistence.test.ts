import Storage from '@react-native-async-storage/async-storage';
import { legacy_createStore as createStore } from 'redux';
import { from, lastValueFrom, toArray } from 'rxjs';
import { drafts } from '@/core/drafts/drafts';
import { unkept$ } from '@/core/drafts/KeptRecord';
import type { StoreAction } from '../core/actions';
import { spacePrefsActions } from '../workspace/spacePrefs/actions';
import { spacePrefsSelectors } from '../workspace/spacePrefs/slice';
import { spacesActions } from '../workspace/spaces/actions';
import { claimLocalData } from '../workspace/user/localDataOwner';
import { startPersistence } from './persistence';
import { rootReducer } from './rootReducer';

const logger = { error: () => {} } as never;
const draft = (spaceId: string, composeValueV2: string) =>
  spacePrefsActions.updateComposeValue({ spaceId, data: { composeValueV2 } });
const settle = () => new Promise((resolve) => setTimeout(resolve, 20));

const open = () => {
  const store = createStore(rootReducer);
  return {
    store,
    prefs: () => spacePrefsSelectors.entities(store.getState()),
    ...startPersistence(store, logger),
  };
};

beforeEach(async () => {
  drafts.enter('nobody');
  await Storage.clear();
});
afterEach(() => jest.restoreAllMocks());

it('gives drafts and the current space to the next store, up to the last letter', async () => {
  const first = open();
  await first.restored;
  first.store.dispatch(spacesActions.setCurrentItemId('s1'));
  for (const text of ['H', 'He', 'Hello']) first.store.dispatch(draft('s1', text));
  first.stop();
  const next = open();
  await next.restored;
  expect(next.prefs()).toEqual({ s1: { id: 's1', composeValueV2: 'Hello' } });
  expect(next.store.getState().spaces).toMatchObject({ currentItemId: 's1', ids: [] });
  next.stop();
});

it('keeps a draft that is written together with something else', async () => {
  const { store, restored, stop } = open();
  await restored;
  await settle();
  store.dispatch(spacesActions.setCurrentItemId('s1'));
  store.dispatch(draft('s1', 'Hello'));
  await settle();
  expect(await Storage.getItem('spacePrefs')).toContain('Hello');
  stop();
});

it('lets what was written before the read-back win, and loses nothing else', async () => {
  const stored = {
    ids: ['s1', 's2'],
    entities: { s1: { id: 's1', composeValueV2: 'old', timezone: 'UTC' }, s2: { id: 's2' } },
  };
  await Storage.setItem('spacePrefs', JSON.stringify(stored));
  const { store, prefs, restored, stop } = open();
  store.dispatch(draft('s1', 'new'));
  await restored;
  expect(prefs()).toEqual({ s1: { id: 's1', composeValueV2: 'new', timezone: 'UTC' }, s2: { id: 's2' } });
  await settle();
  expect(JSON.parse((await Storage.getItem('spacePrefs')) ?? '').entities).toEqual(prefs());
  stop();
});

it('does not overwrite stored drafts because of one refused read', async () => {
  await Storage.setItem('spacePrefs', JSON.stringify({ ids: ['s1'], entities: { s1: { id: 's1' } } }));
  jest
    .spyOn(Storage, 'getItem')
    .mockRejectedValueOnce(new Error('busy'))
    .mockRejectedValueOnce(new Error('busy'));
  const { store, prefs, restored, stop } = open();
  await restored;
  store.dispatch(draft('s2', 'new'));
  expect(Object.keys(prefs())).toEqual(['s1', 's2']);
  stop();
});

it('tries a refused last write once more, and then leaves the device to the next store', async () => {
  const first = open();
  await first.restored;
  const setItem = jest.spyOn(Storage, 'setItem').mockClear();
  setItem.mockRejectedValueOnce(new Error('busy')).mockRejectedValueOnce(new Error('busy'));
  jest.useFakeTimers();
  first.store.dispatch(draft('s1', 'old'));
  first.stop();
  await jest.advanceTimersByTimeAsync(60_000);
  jest.useRealTimers();
  expect(setItem).toHaveBeenCalledTimes(2);
});

it('tells when the device goes on refusing a post that is being written', async () => {
  const { store, restored, stop } = open();
  await restored;
  const told = jest.fn();
  const listening = unkept$.subscribe(told);
  jest.useFakeTimers();
  const setItem = jest.mocked(Storage.setItem);
  const keep = setItem.getMockImplementation();
  setItem.mockRejectedValue(new Error('full'));
  store.dispatch(draft('s1', 'Hello'));
  await jest.advanceTimersByTimeAsync(3_000);
  expect(told).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(60_000);
  expect(told).toHaveBeenCalledTimes(1);
  setItem.mockImplementation(keep);
  jest.useRealTimers();
  listening.unsubscribe();
  stop();
});

const arrival$ = (id: string) =>
  from([{ type: '@user/load/success', payload: { id } } as StoreAction]).pipe(
    claimLocalData(({ payload }) => payload.id, logger),
  );
const arrivalOf = (id: string) => lastValueFrom(arrival$(id).pipe(toArray()));

it('tells when nothing is kept because the device goes on refusing to note whose drafts it holds', async () => {
  const told = jest.fn();
  const listening = unkept$.subscribe(told);
  jest.useFakeTimers();
  const setItem = jest.mocked(Storage.setItem);
  const keep = setItem.getMockImplementation();
  setItem.mockRejectedValue(new Error('full'));
  void arrivalOf('aoi');
  await jest.advanceTimersByTimeAsync(1_000);
  expect(told).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(60_000);
  expect(told).toHaveBeenCalledTimes(1);
  setItem.mockImplementation(keep);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(drafts.isOpenTo('aoi')).toBe(true);
  jest.useRealTimers();
  listening.unsubscribe();
});

it.each([
  [
    'the member who wrote them',
    'aoi',
    { s1: { id: 's1', composeValueV2: 'old' }, s2: { id: 's2', composeValueV2: 'new' } },
  ],
  ['another member', 'ken', { s2: { id: 's2', composeValueV2: 'new' } }],
])(
  'hides drafts while their owner cannot be told, and writes over none; then it was %s',
  async (_who, owner, seen) => {
    const left = { ids: ['s1'], entities: { s1: { id: 's1', composeValueV2: 'old' } } };
    await Storage.multiSet([
      ['spacePrefs', JSON.stringify(left)],
      ['LOCAL_DATA_OWNER', JSON.stringify(owner)],
    ]);
    const { store, prefs, restored, stop } = open();
    await restored;
    expect(Object.keys(prefs())).toEqual(['s1']);

    jest
      .spyOn(Storage, 'getItem')
      .mockRejectedValueOnce(new Error('busy'))
      .mockRejectedValueOnce(new Error('busy'));
    for (const action of await arrivalOf('aoi')) store.dispatch(action);
    expect(prefs()).toEqual({});
    store.dispatch(draft('s2', 'new'));
    await settle();
    expect(JSON.parse((await Storage.getItem('spacePrefs')) ?? '')).toEqual(left);

    await new Promise((resolve) => setTimeout(resolve, 1_100));
    expect(prefs()).toEqual(seen);
    expect(JSON.parse((await Storage.getItem('spacePrefs')) ?? '').entities).toEqual(seen);
    stop();
  },
);

it('removes what another member left before the record of the next one arrives', async () => {
  const typesFor = async (id: string) => (await arrivalOf(id)).map(({ type }) => type);
  await Storage.multiSet([
    ['c1/reply', '"Dear customer"'],
    ['p1/note', '"Call back"'],
    ['APP_INTRO_PREFERENCES', '{}'],
    ['LOCAL_DATA_OWNER', '{"damaged'],
  ]);
  expect(await typesFor('mio')).toEqual(['@user/load/success']);
  expect(await typesFor('mio')).toEqual(['@user/load/success']);
  expect(await Storage.getItem('c1/reply')).toBe('"Dear customer"');

  jest.spyOn(Storage, 'getItem').mockRejectedValueOnce(new Error('busy'));
  jest.spyOn(Storage, 'multiRemove').mockRejectedValueOnce(new Error('busy'));
  expect(await typesFor('ren')).toEqual([
    '@spacePrefs/removeAll',
    '@spaces/setCurrentItemId',
    '@user/load/success',
  ]);
  expect([...(await Storage.getAllKeys())].sort()).toEqual(['APP_INTRO_PREFERENCES', 'LOCAL_DATA_OWNER']);
});

it('knows whose the device is when a member returns while it is still being cleared for another one', async () => {
  await arrivalOf('mio');
  let clear = () => {};
  const isSlow = new Promise<void>((resolve) => {
    clear = resolve;
  });
  const multiRemove = jest.spyOn(Storage, 'multiRemove').mockClear().mockReturnValueOnce(isSlow);
  const signedIn = arrival$('ren').subscribe();
  await settle();
  expect(multiRemove).toHaveBeenCalledTimes(1);
  signedIn.unsubscribe();
  const returned = arrivalOf('mio');
  await settle();
  clear();
  await returned;
  expect(await Storage.getItem('LOCAL_DATA_OWNER')).toBe('"mio"');
});
