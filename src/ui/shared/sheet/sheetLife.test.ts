import { nextLife, type SheetEvent, type SheetLife } from './sheetLife';

it.each<[string, SheetEvent[], string, string]>([
  [
    'is opened and closed',
    ['present', 'slidesIn', 'dismiss', 'slidesOut', 'isGone'],
    'present dismiss',
    'gone',
  ],
  ['is pulled down', ['present', 'slidesIn', 'slidesOut', 'isGone'], 'present', 'gone'],
  ['is not told to close while it is closed', ['dismiss'], '', 'gone'],
  ['is closed before it slides in', ['present', 'dismiss', 'slidesIn'], 'present dismiss', 'sentAway'],
  [
    'arrives although it was sent away',
    ['present', 'slidesIn', 'dismiss', 'slidesIn', 'slidesOut', 'isGone'],
    'present dismiss dismiss',
    'gone',
  ],
  ['is wanted after all', ['present', 'dismiss', 'present', 'slidesIn'], 'present present', 'open'],
  [
    'is wanted back while it slides out',
    ['present', 'slidesIn', 'dismiss', 'present', 'slidesOut', 'isGone'],
    'present dismiss',
    'gone, present',
  ],
  [
    'is no longer wanted back',
    ['present', 'slidesIn', 'slidesOut', 'present', 'dismiss', 'isGone', 'present'],
    'present present',
    'called',
  ],
  ['is caught while it slides out', ['present', 'slidesIn', 'slidesOut', 'slidesIn'], 'present', 'open'],
  [
    'is caught after it was sent away twice',
    ['present', 'slidesIn', 'slidesOut', 'dismiss', 'slidesIn'],
    'present dismiss',
    'sentAway',
  ],
  ['arrives, which is told like its start', ['present', 'slidesIn', 'slidesIn'], 'present', 'open'],
])('a sheet %s', (_what, events, told, end) => {
  let life: SheetLife = { phase: 'gone' };
  const orders = events.flatMap((event) => {
    const next = nextLife(life, event);
    life = next.life;
    return next.tell ?? [];
  });
  expect(orders.join(' ')).toBe(told);
  expect([life.phase, life.wish].filter(Boolean).join(', ')).toBe(end);
});
