import { Subject } from 'rxjs';
import type { MediaEntity } from '@/shared/records/media';
import { mediaUploadQueues } from './MediaUploadQueue';

const photo = (name: string) => ({
  asset: { fileName: name, uri: `file:///${name}`, type: 'image/jpeg' },
  mediaType: 'photo' as const,
});
const media = (id: string): MediaEntity => ({ id, mediaType: 'photo' });

const setUp = (recordId = 'c1') => {
  const uploads: Subject<MediaEntity>[] = [];
  const sessionEnd = new Subject<void>();
  const report = jest.fn();
  const queue = mediaUploadQueues.of(recordId, () => ({
    upload: () => {
      uploads.push(new Subject());
      return uploads[uploads.length - 1];
    },
    startSession: () => ({ isCurrent: () => true, ended$: sessionEnd }),
    drop: jest.fn(),
    report,
  }));
  /** What the record's screen receives as long as it is open. */
  const listen = () => {
    const received: string[] = [];
    const listening = queue.events.mediaSelected$.subscribe(({ id }) => received.push(id));
    return { received, leave: () => listening.unsubscribe() };
  };
  return { queue, uploads, sessionEnd, report, listen };
};

afterEach(() => mediaUploadQueues.endAll());

it('goes on when the screen is left, and hands each picture to its own record once', () => {
  const { queue, uploads, listen } = setUp('c1');
  const other = setUp('c2').listen();
  const first = listen();
  for (const name of ['a', 'b', 'c']) queue.add(photo(name), 's1');
  uploads[1].next(media('b'));
  first.leave();
  uploads[0].next(media('a'));
  expect(setUp('c1').queue).toBe(queue);

  const again = listen();
  uploads[2].next(media('c'));
  queue.add({ media: media('known') }, 's1');
  expect(first.received).toEqual(['b']);
  expect(again.received).toEqual(['a', 'c', 'known']);
  expect(other.received).toEqual([]);
  expect(queue.items).toEqual([]);
});

it('a post has a place for each file from the moment at which it is picked, until it is called off', () => {
  const post: string[] = [];
  const at = (place: string) => post.findIndex((one) => one.startsWith(place));
  mediaUploadQueues.keepPlaces('p1', {
    hold: (place, part) => post.push(`${place} ${part}`),
    fill: (place, { id }) => post.splice(at(place), 1, id),
    free: (place) => post.splice(at(place), 1),
  });
  const { queue, uploads, listen } = setUp('p1/global');
  const { received } = listen();
  for (const name of ['a', 'b', 'c']) queue.add(photo(name), 's1');
  const [{ place }, failing, unwanted] = queue.items;
  expect(post).toEqual(queue.items.map((item) => `${item.place} global`));
  uploads[1].error(new Error('offline'));
  queue.cancel(unwanted);
  queue.retry(failing, 's1');
  uploads[3].next(media('b'));
  expect([place, failing.place, unwanted.place].map(mediaUploadQueues.lookAtPlace)).toEqual([
    place,
    'b',
    undefined,
  ]);
  uploads[0].next(media('a'));
  expect(post).toEqual(['a', 'b']);
  expect(received).toEqual([]);
});

it('a failed upload stays until it is tried again or called off, and never runs twice at once', () => {
  const { queue, uploads, report, listen } = setUp();
  const { received } = listen();
  queue.add(photo('a'), 's1');
  const [item] = queue.items;
  queue.retry(item, 's1');
  expect(uploads).toHaveLength(1);
  item.progress = 40;
  uploads[0].error(new Error('offline'));
  expect(report).toHaveBeenCalledTimes(1);
  expect(item).toMatchObject({ failed: true, uploading: false, progress: 0 });

  queue.retry(item, 's1');
  expect(item).toMatchObject({ failed: false, uploading: true });
  queue.add(photo('b'), 's1');
  queue.cancel(item);
  expect(uploads[1].observed).toBe(false);
  uploads[2].next(media('b'));
  expect(received).toEqual(['b']);
});

it('an answer without a medium is a failure, and leaves no hole in the reply', () => {
  const { queue, uploads, listen } = setUp();
  const { received } = listen();
  queue.add(photo('a'), 's1');
  uploads[0].next('' as never);
  expect(queue.items).toMatchObject([{ failed: true, uploading: false }]);
  expect(received).toEqual([]);
});

it.each([
  ['the organization is left', ({ sessionEnd }: ReturnType<typeof setUp>) => sessionEnd.next()],
  ['the member signs out', () => mediaUploadQueues.endAll()],
])('drops everything when %s', (_when, end) => {
  const setting = setUp();
  const { queue, uploads, listen } = setting;
  const { received } = listen();
  queue.add(photo('a'), 's1');
  queue.add(photo('b'), 's1');
  uploads[1].error(new Error('offline'));
  end(setting);
  expect(queue.items).toEqual([]);
  expect(uploads[0].observed).toBe(false);
  expect(received).toEqual([]);
});

it('a film may take its time, but one that stands still can be tried again', () => {
  jest.useFakeTimers();
  const { queue, uploads } = setUp();
  queue.add(photo('a'), 's1');
  const [item] = queue.items;
  for (let percent = 0; percent < 90; percent += 1) {
    jest.advanceTimersByTime(60_000);
    item.progress = percent;
  }
  expect(item.uploading).toBe(true);
  jest.advanceTimersByTime(120_000);
  expect([item.uploading, item.failed, uploads[0].observed]).toEqual([false, true, false]);
  queue.retry(item, 's1');
  uploads[1].next(media('a'));
  expect(queue.items).toEqual([]);
  jest.useRealTimers();
});
