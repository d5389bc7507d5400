/*
 * Checks two slices that hold what a member prefers: the app settings and the lists that adapt to
 * use. Each test opens its own workspace with both reducers put in by hand, dispatches actions and
 * reads the outcome through the selectors. The adapters, the empty state and the selectors are
 * shared between the tests.
 */
import { createEntityAdapter } from '@/store/core/entityAdapter';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { userActions } from '@/store/workspace/user/actions';
import { type AdaptiveListCounter, adaptiveListsActions } from './adaptiveLists/actions';
import { createAdaptiveListsReducer } from './adaptiveLists/reducer';
import { AdaptiveListsSelectors } from './adaptiveLists/selectors';
import { appSettingsActions } from './appSettings/actions';
import { createAppSettingsReducer, initialAppSettingsState } from './appSettings/reducer';
import { AppSettingsSelectors } from './appSettings/selectors';

const adapter = createEntityAdapter<any>();
const counterAdapter = createEntityAdapter<AdaptiveListCounter>();
const emptyState = adapter.getInitialState({ frequentlyUsed: {} });

/**
 * The selectors find their slice by the key it gets under unmounted in open, so settings and lists
 * must be spelled alike in both places.
 */
const settings = new AppSettingsSelectors((state: any) => state.settings);
const lists = new AdaptiveListsSelectors(
  (state: any) => state.lists,
  spacesSelectors,
  () => counterAdapter,
);

const open = () =>
  createTestWorkspace(
    {},
    {
      unmounted: {
        settings: createAppSettingsReducer(initialAppSettingsState) as any,
        lists: createAdaptiveListsReducer(emptyState, adapter, () => counterAdapter) as any,
      },
    },
  );

it("the member's saved settings replace all, and what they lack has its default", () => {
  const { dispatch, read } = open();
  const shown = () => [
    read(settings.theme),
    read(settings.isDark),
    read(settings.userDateTimeFormat),
    read(settings.startOfWeek),
    read(settings.numberFormat),
  ];
  // In the order of shown: theme, isDark, date and time format, start of week, number format.
  const defaults = ['auto', false, { dateFormat: 'MM/DD/YYYY', timeFormat: 12 }, 0, 'en-US'];
  expect(shown()).toEqual(defaults);
  dispatch(
    userActions.load.success({
      id: 'u',
      theme: 'light',
      dateFormat: 'YYYY/MM/DD',
      timeFormat: 24,
      startOfWeekDay: 'MONDAY',
      timezone: 'Asia/Tokyo',
    }),
    appSettingsActions.updateTheme('dark'),
  );
  // The theme is dark because updateTheme comes after the loaded settings, which said light.
  // MONDAY is read as 1, and the number format, which the member's settings lack, stays at en-US.
  expect(shown()).toEqual(['dark', true, { dateFormat: 'YYYY/MM/DD', timeFormat: 24 }, 1, 'en-US']);
  dispatch(userActions.logout());
  expect(read(settings.timezone)).toBe('Asia/Tokyo');
  // These settings hold a language and nothing else, so the date format, the week start and the
  // dark theme from before fall back to their defaults.
  dispatch(userActions.updateSettings.success({ language: 'ja' }));
  expect(shown()).toEqual(defaults);
  expect(read(settings.language)).toBe('ja');
});

describe('lists that adapt to the member', () => {
  const {
    removeSuggestion,
    updateFrequentlyUsed,
    updateLastUsed,
    updateSuggestions,
    updateUserFrequentlyUsed,
  } = adaptiveListsActions;
  const times = (count: number, action: any) => Array(count).fill(action);

  it('put an item first from its fourth use on, in the space where it was used', () => {
    const { dispatch, read } = open();
    const frequent = lists.getFrequentlyUsed('tags');
    const use = (id: string) => updateFrequentlyUsed({ spaceId: 's', frequentlyUsed: { key: 'tags', id } });
    // Four uses reach the threshold and three do not, so the two ids sit on either side of it.
    dispatch(...times(4, use('often')), ...times(3, use('seldom')));
    // The uses were counted for space s, but no space is chosen yet, so there is no current item
    // to read from.
    expect([read(frequent), read(lists.currentItem)]).toEqual([[], undefined]);
    dispatch(spacesActions.setCurrentItemId('s'));
    expect(read(frequent)).toEqual(['often']);
    dispatch(spacesActions.setCurrentItemId('s2'));
    expect(read(frequent)).toEqual([]);
  });

  it('suggest what was told first, until it is removed', () => {
    const { dispatch, read } = open();
    const suggest = (data: unknown) =>
      updateSuggestions({ spaceId: 's', suggestions: { key: '__proto__', id: 'a', data } });
    // Both suggestions have the id a, and the first one's data stays. The key __proto__ is also a
    // special property of plain objects, so this shows that it works like an ordinary key.
    dispatch(spacesActions.setCurrentItemId('s'), suggest({ name: 'first' }), suggest({ name: 'second' }));
    expect(read(lists.getSuggestions('__proto__'))).toEqual([{ name: 'first' }]);
    dispatch(removeSuggestion({ spaceId: 's', suggestion: { key: '__proto__', id: 'a' } }));
    expect(read(lists.getSuggestions('__proto__'))).toEqual([]);
  });

  it('know the last values field by field, and the favourites of all spaces', () => {
    const { dispatch, read } = open();
    const last = (lastUsed: Record<string, unknown>) => updateLastUsed({ spaceId: 's', lastUsed });
    dispatch(
      spacesActions.setCurrentItemId('s'),
      last({ visibility: { a: 1, b: 1 }, calendar: { x: 1 } }),
      last({ visibility: { b: 2 }, calendar: { y: 1 } }),
    );
    // The two visibility values are merged, so a stays 1 and b becomes 2. The calendar value is
    // replaced as a whole, so x is gone.
    expect(read(lists.lastUsed)).toEqual({ visibility: { a: 1, b: 2 }, calendar: { y: 1 } });

    const use = (id: string) => updateUserFrequentlyUsed({ frequentlyUsed: { key: 'tags', id } });
    dispatch(...times(2, use('x')), ...times(5, use('y')), ...times(2, use('z')));
    // Here two uses are enough to be listed. The order goes by count, y with five first, and x and
    // z, with two each, stay in the order of their first use.
    expect(read(lists.getUserFrequentlyUsed('tags'))).toEqual(['y', 'x', 'z']);
    dispatch(userActions.clearLocalStorage());
    expect([read(lists.getUserFrequentlyUsed('tags')), read(lists.ids)]).toEqual([[], []]);
  });
});
