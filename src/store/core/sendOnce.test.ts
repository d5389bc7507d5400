/*
 * Plays a member who presses "send" while requests and looks end as each test scripts them.
 * `write` makes a draft, and `press` delivers its current text through `sendOnce` and returns the
 * answers and errors heard within three seconds. Looks are used up in order across presses, so
 * they must be queued before the press that needs them; once the queue is empty, a look ends
 * without finding anything. The clock is fake, so waiting happens only where a test advances it.
 */
import Storage from '@react-native-async-storage/async-storage';
import { concat, EMPTY, NEVER, Observable, of, throwError } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import { drafts } from '@/core/drafts/drafts';
import { EarlierTextIsOut, EarlierTextIsUnsure, sendOnce } from './sendOnce';

jest.useFakeTimers();

/**
 * The failures lead to different ends: a lost answer starts a look, a refusal goes back to the
 * member without one, and a denied look ends the looking for good.
 */
const LOST = throwError(() => new ApiError({}));
const DENIED = throwError(() => new ApiError({ status: 403 }));
const REFUSED = throwError(() => new ApiError({ status: 422 }));
let recordCount = 0;

/** A member who presses "send". Each look for the text gives the next of the answers. */
const write = (text: string) => {
  // A record of its own for each draft keeps one test from seeing what another left unsure.
  const recordId = `record ${recordCount++}`;
  const draft = drafts.of(recordId, 'reply');
  const looks: Observable<string>[] = [];
  let requestCount = 0;
  const press = (request$: Observable<string>) => {
    const heard: unknown[] = [];
    const counted$ = concat(
      new Observable<never>((observer) => {
        // Counts at the subscription, so a request that `sendOnce` holds back does not count.
        requestCount += 1;
        observer.complete();
      }),
      request$,
    );
    draft
      .deliver(
        draft.value?.text,
        counted$,
        sendOnce(draft, () => looks.shift() ?? EMPTY),
      )
      .subscribe({ next: (answer) => heard.push(answer), error: (error) => heard.push(error) });
    // Long enough for the second look after 2 seconds, too short for the 10 seconds after which a
    // silent look fails.
    jest.advanceTimersByTime(3_000);
    return heard;
  };
  draft.write({ text });
  return { recordId, draft, looks, press, sentCount: () => requestCount };
};

it('finds a text that the service took without an answer, at once or a moment later', () => {
  for (const found of [[of('found')], [EMPTY, of('found')]]) {
    const { draft, looks, press, sentCount } = write('Hello');
    looks.push(...found);
    expect(press(LOST)).toEqual(['found']);
    expect([draft.value?.text, sentCount()]).toEqual(['', 1]);
  }
});

// The first press sends, and its failed look leaves the text unsure. The second press hears that
// nobody knows, the third waits on a silent look until it times out, and the fourth gets the
// answer of the first sending. Four presses make one request.
it('sends nothing again while the service does not tell, and then only what it lacks', () => {
  const { draft, looks, press, sentCount } = write('Hello');
  const silence = concat(NEVER);
  looks.push(LOST, LOST, silence, of('found'));
  expect(press(LOST)).toHaveLength(1);
  expect(press(of('sent'))).toEqual([expect.any(EarlierTextIsUnsure)]);
  expect(press(of('sent'))).toEqual([]);
  jest.advanceTimersByTime(10_000);
  expect([draft.isSending, sentCount()]).toEqual([false, 1]);
  expect(press(of('sent'))).toEqual(['found']);
  expect([draft.value?.text, sentCount()]).toEqual(['', 1]);
});

// "Hello Robin" is built on "Hello", so the look runs, and its find stops the first press; the
// second one sends. "Good morning" has nothing to do with it and goes out without a look.
it.each([
  ['Hello Robin', 'asks whether it is to go out as well'],
  ['Good morning', 'sends it at once'],
])('after "Hello" has arrived without an answer, a member writes "%s": %s', (text, outcome) => {
  const { draft, looks, press, sentCount } = write('Hello');
  looks.push(LOST, of('found'));
  press(LOST);
  draft.write({ text });
  if (outcome.startsWith('asks')) {
    expect(press(of('sent'))).toEqual([expect.any(EarlierTextIsOut)]);
    expect([draft.value?.text, sentCount()]).toEqual([text, 1]);
  }
  expect(press(of('sent'))).toEqual(['sent']);
  expect([draft.value?.text, sentCount()]).toEqual(['', 2]);
});

// The denied look still gives an error, but it also settles the earlier text, so the next press
// sends without looking.
it('lets a member send whom the service will never tell', () => {
  const { looks, press, sentCount } = write('Hello');
  looks.push(LOST, DENIED);
  press(LOST);
  expect(press(of('sent'))).toEqual([expect.any(EarlierTextIsUnsure)]);
  expect(press(of('sent'))).toEqual(['sent']);
  expect(sentCount()).toBe(2);
});

it('sends another text at once, also when the service does not tell', () => {
  const { draft, looks, press } = write('Hello');
  looks.push(LOST, LOST);
  press(LOST);
  draft.write({ text: 'Good morning' });
  expect(press(of('sent'))).toEqual(['sent']);
});

// The first two presses find nothing, so the second one sends. Its refusal speaks of that sending
// alone and must not wipe out the doubt about the first.
it('still looks for the first sending after the second one was refused', () => {
  const { looks, press, sentCount } = write('Hello');
  press(LOST);
  press(REFUSED);
  looks.push(of('found'));
  expect(press(of('sent'))).toEqual(['found']);
  expect(sentCount()).toBe(2);
});

// The recipients count as well as the words: what was found went to `bob`, so it is no answer for
// `eve`.
it('does not take the same words to somebody else for sent', () => {
  const { draft, looks, press } = write('Hello');
  draft.write({ text: 'Hello', prependContacts: ['bob'] });
  looks.push(LOST, of('found'));
  press(LOST);
  draft.write({ text: 'Hello', prependContacts: ['eve'] });
  expect(press(of('sent'))).toEqual([expect.any(EarlierTextIsOut)]);
  expect(press(of('sent'))).toEqual(['sent']);
});

it('does not look for a text that was refused, also after a restart', async () => {
  const { recordId, looks, press, sentCount } = write('Hello');
  looks.push(of('found'));
  press(REFUSED);
  await jest.runAllTimersAsync();
  // A restart has only what is stored, and that holds the text without any trace of an unsure
  // sending.
  expect(JSON.parse((await Storage.getItem(`${recordId}/reply`)) ?? '')).toEqual({ text: 'Hello' });
  expect(press(of('sent'))).toEqual(['sent']);
  expect([looks.length, sentCount()]).toEqual([1, 2]);
});
