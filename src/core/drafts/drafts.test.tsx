import Storage from '@react-native-async-storage/async-storage';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { firstValueFrom, Subject, throwError } from 'rxjs';
import { LONGEST_DELIVERY_MS } from '@/platform/absence/patience';
import type { NoteDraft } from '@/shared/records/draft';
import { isArrivalOf } from './Draft';
import { DraftStore, drafts } from './drafts';
import { unkept$, whenRead } from './KeptRecord';
import { useDraft, useIsWriting } from './useDraft';

const note = (text: string): NoteDraft => ({ text, medias: [] });
const stored = async (key: string) => JSON.parse((await Storage.getItem(key)) ?? 'null');

/** A page of the record, until it is left. */
const openPage = () => renderHook(() => useDraft('c1', 'note'));
const currentText = () => drafts.of('c1', 'note').value?.text;

const answers: Subject<string>[] = [];
const send = (text: string) => {
  const answer$ = new Subject<string>();
  answers.push(answer$);
  act(() => {
    drafts
      .of('c1', 'note')
      .deliver(text, answer$)
      .subscribe({ error: () => {} });
  });
  return answer$;
};

beforeEach(async () => {
  await Storage.clear();
  drafts.enter('nobody');
  drafts.enter('mio');
  drafts.open();
});
afterEach(() => {
  for (const answer$ of answers.splice(0)) act(() => answer$.complete());
  jest.useRealTimers();
});

it('a text on its way is nobody’s to change or send again, and is gone once it has arrived', async () => {
  const page = openPage();
  await waitFor(() => expect(page.result.current.isReady).toBe(true));
  act(() => page.result.current.write(note('Call back')));
  const { version } = page.result.current;
  const answer$ = send('Call back');
  expect(page.result.current.isSending).toBe(true);
  page.unmount();

  const again = openPage();
  expect(again.result.current).toMatchObject({ value: note('Call back'), isReady: true, isSending: true });
  const second$ = send('Call back');
  expect(second$.observed).toBe(false);

  const other = openPage();
  act(() => {
    answer$.next('stored');
    answer$.complete();
  });
  for (const { result } of [again, other]) {
    expect(result.current).toMatchObject({ value: note(''), isSending: false });
    expect(result.current.version).toBeGreaterThan(version);
  }
  expect(await stored('c1/note')).toEqual(note(''));
});

it.each([
  ['refused', { httpStatusCode: 422 }],
  ['lost with the connection', { errorType: 'NETWORK' }],
])('a text that was %s stays, and goes out again only when the member sends it', async (_why, error) => {
  const page = openPage();
  act(() => page.result.current.write(note('Call back')));
  const answer$ = send('Call back');
  page.unmount();
  act(() => answer$.error(error));
  const again = openPage();
  expect(again.result.current).toMatchObject({ value: note('Call back'), isSending: false });
  expect(send('Call back').observed).toBe(true);
});

it('a service that stays silent gives the text back, and its late answer takes only what was sent', () => {
  jest.useFakeTimers();
  const page = openPage();
  act(() => page.result.current.write(note('Call back')));
  const answer$ = send('Call back');
  act(() => {
    jest.advanceTimersByTime(LONGEST_DELIVERY_MS);
  });
  expect(page.result.current.isSending).toBe(false);
  act(() => page.result.current.write(note('Call back today')));
  act(() => answer$.next('stored'));
  expect(currentText()).toBe('Call back today');
  act(() => page.result.current.write(note('Call back')));
  act(() => answer$.next('stored'));
  expect(currentText()).toBe('');
});

it('a form that opens during the sending and fills in what is missing does not keep the text', () => {
  const reply = drafts.of('c1', 'reply');
  reply.write({ text: 'Hello!' });
  const answer$ = new Subject<string>();
  reply.deliver('Hello!', answer$);
  const { result } = renderHook(() => useDraft('c1', 'reply'));
  act(() => result.current.write({ text: 'Hello!', channelId: 'ch1', medias: [], actions: [] }));
  act(() => {
    answer$.next('stored');
    answer$.complete();
  });
  expect(result.current.value).toMatchObject({ text: '', actions: [] });
});

it('a form starts anew after each note, also after one that had only actions and no text', () => {
  const page = openPage();
  const versions = ['Call back', '', ''].map((text) => {
    act(() => page.result.current.write(note(text)));
    act(() => send(text).next('stored'));
    act(() => answers.pop()?.complete());
    return page.result.current.version;
  });
  expect(new Set(versions).size).toBe(3);
});

it('whoever has only picked a picture so far is writing as well', () => {
  const { result } = renderHook(() => useIsWriting('c5'));
  expect(result.current).toBe(false);
  act(() => void drafts.of('c5', 'reply').write({ text: '', medias: [{ id: 'm1' } as never] }));
  expect(result.current).toBe(true);
});

it('a text that is sent from elsewhere leaves the draft of its record alone', () => {
  const page = openPage();
  act(() => page.result.current.write(note('Call back')));
  const answer$ = send('Done');
  expect(page.result.current.isSending).toBe(false);
  act(() => answer$.next('stored'));
  expect(currentText()).toBe('Call back');
});

it('after a restart in the middle of a sending, the text is there and nothing is sent by itself', async () => {
  const page = openPage();
  act(() => page.result.current.write(note('Call back')));
  send('Call back');
  await waitFor(async () => expect(await stored('c1/note')).toMatchObject(note('Call back')));

  const restarted = new DraftStore();
  restarted.enter('mio');
  restarted.open();
  const draft = restarted.of('c1', 'note');
  await waitFor(() => expect(draft.isReady).toBe(true));
  draft.compare(Date.now(), []);
  expect(draft).toMatchObject({ value: note('Call back'), isSending: false });
});

it('a text whose answer was lost is gone once it stands in the thread, also after a restart', async () => {
  const now = Date.now();
  const own = (text: string, minute: number) => ({ text, createdAt: now + minute * 60_000 });
  const draft = drafts.of('c1', 'note');
  draft.write(note('Call back'));
  draft.compare(now, [own('Call back', -2)]);
  const answer$ = send('Call back');
  await waitFor(async () => expect(await stored('c1/note')).toMatchObject(note('Call back')));
  const arrived = [own('Call back', -2), own('Call back', 1)];

  const restarted = new DraftStore();
  restarted.enter('mio');
  restarted.open();
  const found = restarted.of('c1', 'note');
  found.compare(now, [own('Call back', -2)]);
  await waitFor(() => expect(found.value).toEqual(note('Call back')));
  found.compare(now, arrived);
  expect(found.value).toEqual(note(''));

  draft.compare(now, arrived);
  expect(draft.value).toEqual(note('Call back'));
  act(() => answer$.error({ errorType: 'NETWORK' }));
  expect(draft.value).toEqual(note(''));
  // Once more, and meant.
  draft.write(note('Call back'));
  expect(draft.value).toEqual(note('Call back'));
});

it('a text that may have arrived waits for its thread after a restart, but not for ever', async () => {
  await Storage.setItem(
    'c3/note',
    JSON.stringify({ ...note('Call back'), sending: { text: 'Call back', after: 5, at: 5 } }),
  );
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  const page = renderHook(() => useDraft('c3', 'note'));
  await waitFor(() => expect(page.result.current.isReady).toBe(true));
  expect(page.result.current.isSending).toBe(true);
  act(() => {
    jest.advanceTimersByTime(10_000);
  });
  expect(page.result.current).toMatchObject({ value: note('Call back'), isSending: false });
});

it.each([
  ['Yes', 'Yes', true],
  ['Yes \r\nplease ', 'Yes\nplease', true],
  ['Yes', '@robin @tea_house Yes', true],
  ['Yes', 'Yesterday we were closed, sorry.', false],
  ['Yes', 'Yes, tomorrow', false],
  ['はい', 'はい、承知しました', false],
  ['See', 'See https://example.com/tea', false],
])('whether "%s" has arrived when "%s" stands there: %s', (text, there, hasArrived) => {
  const at = Date.parse('2027-01-01T12:00:00Z');
  const sent = { text, at, after: at - 1_000 };
  expect(isArrivalOf(sent, { text: there, createdAt: at })).toBe(hasArrived);
  // Standard phrases are written again and again.
  for (const createdAt of [sent.after, at + 7_200_000])
    expect(isArrivalOf(sent, { text: there, createdAt })).toBe(false);
});

it('keeps what a macro was to do until it has run, also through a restart', async () => {
  const macro = (id: string) => ({ id, actions: [{ type: 'conversationState' }] });
  const unrunOf = (store: DraftStore) => store.noteOf('c1').unrun.map(({ id }) => id);
  for (const id of ['closes', 'is refused', 'is dismissed']) {
    drafts.noteOf('c1').write({ ...note(''), macro: macro(id) });
    act(() => send('').next('stored'));
    act(() => answers.pop()?.complete());
  }
  const [closes, isRefused, isDismissed] = drafts.noteOf('c1').unrun;
  const answer$ = new Subject<void>();
  drafts.noteOf('c1').run(closes, answer$).subscribe();
  expect(unrunOf(drafts)).toEqual(['is refused', 'is dismissed']);
  answer$.next();
  drafts
    .noteOf('c1')
    .run(
      isRefused,
      throwError(() => new Error('refused')),
    )
    .subscribe({ error: () => {} });
  drafts.noteOf('c1').forget(isDismissed);
  await waitFor(async () => expect(await stored('c1/note')).toMatchObject({ text: '', owed: [isRefused] }));

  const restarted = new DraftStore();
  restarted.enter('mio');
  restarted.open();
  restarted.noteOf('c1');
  await waitFor(() => expect(unrunOf(restarted)).toEqual(['is refused']));
});

it('a second tab lets go of the text that the first one has sent, and of no other', () => {
  const sending = { ...note('Call back'), at: 5, after: 3 };
  const [typed, onItsWay, sent] = [note('Call back'), { ...note('Call back'), sending }, note('')].map(
    (value) => JSON.stringify(value),
  );
  const openTab = (text: string) => {
    const tab = new DraftStore();
    tab.enter('mio');
    tab.open();
    const draft = tab.of('c1', 'note');
    draft.write(note(text));
    return draft;
  };
  const tabs = ['Call back', 'Call back today'].map(openTab);
  for (const draft of tabs) {
    draft.follow(typed, JSON.stringify(note('C')));
    draft.follow(typed, onItsWay);
    draft.follow(onItsWay, sent);
  }
  expect(tabs.map(({ value }) => value?.text)).toEqual(['', 'Call back today']);
});

it('shows no member the text of another, also when its answer comes late', async () => {
  const page = openPage();
  act(() => page.result.current.write(note('Call back')));
  const answer$ = send('Call back');
  await waitFor(async () => expect(await stored('c1/note')).toMatchObject(note('Call back')));
  act(() => drafts.enter('ken'));
  expect(page.result.current.value).toBeUndefined();
  act(() => page.result.current.write(note('From Ken')));
  act(() => answer$.next('stored'));
  expect(currentText()).toBe('From Ken');
});

it('hides what the device keeps until its owner is known, and then loses neither the old text nor the new', async () => {
  await Storage.multiSet([
    ['c1/note', JSON.stringify(note('old'))],
    ['c2/note', JSON.stringify(note('old'))],
  ]);
  drafts.enter('ren');
  const page = openPage();
  expect(page.result.current).toMatchObject({ value: undefined, isReady: true });
  drafts.of('c2', 'note').write(note('new'));
  expect(await stored('c2/note')).toEqual(note('old'));
  act(() => drafts.open());
  await waitFor(() => expect(page.result.current.value?.text).toBe('old'));
  await waitFor(async () => expect(await stored('c2/note')).toEqual({ ...note('new'), older: note('old') }));
});

describe('a device that answers after more than ten seconds', () => {
  /** The page is open by then; answers what the device does next. */
  const openLate = async () => {
    await Storage.setItem('c1/note', JSON.stringify(note('old')));
    jest.useFakeTimers();
    const answer$ = new Subject<string>();
    jest.spyOn(Storage, 'getItem').mockReturnValueOnce(firstValueFrom(answer$));
    const page = openPage();
    await act(() => jest.advanceTimersByTimeAsync(10_000));
    expect(page.result.current).toMatchObject({ value: undefined, isReady: true });
    const tell = () =>
      act(async () => {
        answer$.next(JSON.stringify(note('old')));
        await jest.advanceTimersByTimeAsync(1);
      });
    return { page, tell };
  };

  it('gives the words to a form in which nobody has written', async () => {
    const { page, tell } = await openLate();
    // Forms report what they fill in by themselves.
    act(() => page.result.current.write(note('')));
    await tell();
    expect(page.result.current.value).toEqual(note('old'));
    expect(await stored('c1/note')).toEqual(note('old'));
  });

  it('loses neither the old words nor the new ones, and puts none under a finger', async () => {
    const { page, tell } = await openLate();
    act(() => page.result.current.write(note('new')));
    expect(await stored('c1/note')).toEqual(note('old'));
    const { version } = page.result.current;
    await tell();
    expect([currentText(), page.result.current.version]).toEqual(['new', version]);
    act(() => {
      send('new').next('stored');
      answers.pop()?.complete();
    });
    expect(page.result.current.value).toEqual(note(''));
    await act(() => jest.advanceTimersByTimeAsync(1));

    const restarted = new DraftStore();
    restarted.enter('mio');
    restarted.open();
    const found = restarted.noteOf('c1');
    await jest.advanceTimersByTimeAsync(1);
    found.bringBack();
    expect(found.value).toEqual(note('old'));

    page.unmount();
    expect(openPage().result.current.value).toEqual(note('old'));
  });

  it('is told of as one that keeps nothing, and the older words can be had beside the newer ones', async () => {
    const { page, tell } = await openLate();
    const told = jest.fn();
    const listening = unkept$.subscribe(told);
    act(() => page.result.current.write(note('new')));
    expect(told).toHaveBeenCalledTimes(1);
    listening.unsubscribe();
    const draft = drafts.noteOf('c1');
    expect(draft.hasOlder).toBe(false);
    await tell();
    expect(draft.hasOlder).toBe(true);
    act(() => draft.joinOlder());
    expect([page.result.current.value, draft.hasOlder]).toEqual([note('old\nnew'), false]);
    await act(() => jest.advanceTimersByTimeAsync(1));
    expect(await stored('c1/note')).toEqual(note('old\nnew'));
  });

  it('gives no member the words of another', async () => {
    const { page, tell } = await openLate();
    act(() => page.result.current.write(note('new')));
    act(() => drafts.enter('ken'));
    await tell();
    expect(page.result.current.value).toBeUndefined();
    expect(await stored('c1/note')).toEqual(note('old'));
  });
});

it.each(['{"half', '"a text"', 'false'])('opens the record when its stored draft is %s', async (damaged) => {
  await Storage.setItem('c1/note', damaged);
  const page = openPage();
  await waitFor(() => expect(page.result.current.isReady).toBe(true));
  expect(page.result.current.value).toBeUndefined();
});

it('finds the text although the device refuses to give it at first', async () => {
  await Storage.setItem('c1/note', JSON.stringify(note('Call back')));
  jest.spyOn(Storage, 'getItem').mockRejectedValueOnce(new Error('locked'));
  const page = openPage();
  await waitFor(() => expect(page.result.current.isReady).toBe(true));
  expect(page.result.current.value).toEqual(note('Call back'));
});

it('keeps a text that the device refused, before the member can close the app', async () => {
  jest.spyOn(Storage, 'setItem').mockRejectedValueOnce(new Error('locked'));
  drafts.of('c1', 'note').write(note('Call back'));
  await waitFor(async () => expect(await stored('c1/note')).toMatchObject(note('Call back')));
});

it('a full device is told, is not asked at every turn, and keeps the newest text once there is room', async () => {
  jest.useFakeTimers();
  const told = jest.fn();
  const listening = unkept$.subscribe(told);
  const setItem = jest.mocked(Storage.setItem).mockClear();
  const keep = setItem.getMockImplementation();
  setItem.mockRejectedValue(new Error('full'));
  const draft = drafts.of('c1', 'note');
  for (let letters = 1; letters <= 100; letters++) {
    draft.write(note('a'.repeat(letters)));
    await jest.advanceTimersByTimeAsync(300);
  }
  expect(told).toHaveBeenCalledTimes(1);
  expect(setItem.mock.calls.length).toBeLessThan(150);
  setItem.mockImplementation(keep);
  await jest.advanceTimersByTimeAsync(1_000);
  jest.useRealTimers();
  listening.unsubscribe();
  expect(await stored('c1/note')).toEqual(note('a'.repeat(100)));
});

it('who has no members to tell apart finds what the device keeps, without a word', async () => {
  await Storage.setItem('c1/note', JSON.stringify(note('Kept')));
  const { value } = await firstValueFrom(whenRead(new DraftStore().noteOf('c1')));
  expect(value).toEqual(note('Kept'));
});

it('the next start removes what holds no words, and nothing else', async () => {
  const kept: Record<string, unknown> = {
    'c1/reply': { text: '', medias: [], channelId: 'ch' },
    'c2/reply': { text: '', medias: [], sending: { text: 'Hello', at: 1, after: 0 } },
    'c3/reply': { text: 'Hello' },
    'c4/note': { text: '', medias: [], owed: [{ id: 'm1', actions: [] }] },
    'p1/rejection': { rejectionReason: '', text: null },
    'p2/sentPosts': { isOut: true },
    'c5/note': { text: '', medias: [] },
    'c6/reply': 'Hello',
  };
  await Storage.multiSet(Object.entries(kept).map(([key, value]) => [key, JSON.stringify(value)]));
  const restarted = new DraftStore();
  restarted.close();
  restarted.of('c5', 'note');
  restarted.open();
  await waitFor(async () =>
    expect((await Storage.getAllKeys()).toSorted()).toEqual([
      ...['c2/reply', 'c3/reply', 'c4/note', 'c5/note', 'c6/reply', 'p2/sentPosts'],
    ]),
  );
});

it('what a page has read goes with it only where no member is named', () => {
  const store = new DraftStore();
  const readAgain = () => {
    const read = store.of('c1', 'note');
    store.leave(read);
    return store.of('c1', 'note') !== read;
  };
  expect(readAgain()).toBe(true);
  store.close();
  expect(readAgain()).toBe(false);
  store.enter('mio');
  store.open();
  expect(readAgain()).toBe(false);
});
