import Storage from '@react-native-async-storage/async-storage';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { lastValueFrom } from 'rxjs';
import { AsyncStorage } from './asyncStorage';
import { useAsyncStorage } from './useAsyncStorage';

beforeEach(() => Storage.clear());

it('writes when somebody waits for it, removes at once, and reads nothing where nothing was written', async () => {
  AsyncStorage.setItem('a', 1);
  expect(await Storage.getItem('a')).toBeNull();
  await lastValueFrom(AsyncStorage.setItem('a', { a: 1 }));
  expect(await Storage.getItem('a')).toBe('{"a":1}');
  expect(await lastValueFrom(AsyncStorage.getItem('a'))).toEqual({ a: 1 });
  AsyncStorage.removeItem('a');
  expect(await lastValueFrom(AsyncStorage.getItem('a'))).toBeNull();
  await lastValueFrom(AsyncStorage.setItem('a', { medias: [null, { id: 'm' }] }));
  expect(await lastValueFrom(AsyncStorage.getItem('a'))).toEqual({ medias: [{ id: 'm' }] });
  await lastValueFrom(AsyncStorage.setItem('a', undefined));
  expect(await lastValueFrom(AsyncStorage.getItem('a'))).toBeNull();
});

it('gives a draft back once its record is known, and stores each change without drawing anew', async () => {
  await Storage.setItem('c1/note', '"half a sentence"');
  let renders = 0;
  const { result, rerender } = renderHook(
    ({ id }: { id?: string }) => {
      renders++;
      return useAsyncStorage<string>(id);
    },
    { initialProps: {} },
  );
  expect(result.current.loaded).toBe(false);
  rerender({ id: 'c1/note' });
  await waitFor(() => expect(result.current.loaded).toBe(true));
  expect(result.current.value).toBe('half a sentence');

  const before = renders;
  act(() => result.current.updateItem('a whole sentence'));
  expect(renders).toBe(before);
  await waitFor(async () => expect(await Storage.getItem('c1/note')).toBe('"a whole sentence"'));
  rerender({ id: 'c1/note' });
  expect(result.current.value).toBe('a whole sentence');
});

it('never shows the draft of one conversation in another', async () => {
  await Storage.multiSet([
    ['c1/reply', '"for Ann"'],
    ['c2/reply', '"for Bob"'],
  ]);
  const { result, rerender } = renderHook(({ id }: { id: string }) => useAsyncStorage<string>(id), {
    initialProps: { id: 'c1/reply' },
  });
  await waitFor(() => expect(result.current.value).toBe('for Ann'));
  rerender({ id: 'c2/reply' });
  expect(result.current).toMatchObject({ value: undefined, loaded: false });
  await waitFor(() => expect(result.current.loaded).toBe(true));
  expect(result.current.value).toBe('for Bob');

  // There and back before the storage answers: an empty form would overwrite the draft.
  rerender({ id: 'c1/reply' });
  rerender({ id: 'c2/reply' });
  expect(result.current).toMatchObject({ value: undefined, loaded: false });
  await waitFor(() => expect(result.current.loaded).toBe(true));
  expect(result.current.value).toBe('for Bob');
});

it('keeps what was written while the storage had not answered yet', async () => {
  await Storage.setItem('c1/reply', '"old"');
  const { result } = renderHook(() => useAsyncStorage<string>('c1/reply'));
  act(() => result.current.updateItem('new'));
  await waitFor(() => expect(result.current.loaded).toBe(true));
  expect(result.current.value).toBe('new');
});

it.each([
  ['damaged', '{"half'],
  ['false', 'false'],
  ['empty', '""'],
])('opens the screen without a value when the stored one is %s', async (_what, stored) => {
  await Storage.setItem('c1/reply', stored);
  const { result } = renderHook(() => useAsyncStorage('c1/reply'));
  await waitFor(() => expect(result.current.loaded).toBe(true));
  expect(result.current.value).toBeUndefined();
});
