const device = { timeZone: 'Asia/Tokyo' };
jest.mock('expo-localization', () => ({ getCalendars: () => [device] }));
let comeBack = () => {};
jest.mock('react-native', () => ({
  AppState: {
    addEventListener: (_event: string, listener: () => void) => {
      comeBack = listener;
    },
  },
}));

const evening = new Date('2025-03-05T18:30:00Z');
const engine = Object.getOwnPropertyDescriptors(Intl);

beforeEach(() => {
  jest.resetModules();
  // What the engine of the phones does not bring.
  for (const name of ['Locale', 'PluralRules', 'ListFormat', 'RelativeTimeFormat']) {
    Reflect.deleteProperty(Intl, name);
  }
});
afterEach(() => Object.defineProperties(Intl, engine));

it.each(['./intlSetup', './intlSetup.ios'])('%s gives the phones what their engine lacks', (setup) => {
  require(setup);
  expect(new Intl.PluralRules('ja').select(1)).toBe('other');
  expect(new Intl.PluralRules('en').select(1)).toBe('one');
  expect(new Intl.ListFormat('en').format(['Aoi', 'Ben', 'Cleo'])).toBe('Aoi, Ben, and Cleo');
  expect(new Intl.ListFormat('ja').format(['Aoi', 'Ben', 'Cleo'])).toBe('Aoi、Ben、Cleo');
  expect(new Intl.RelativeTimeFormat('ja').format(-3, 'day')).toBe('3 日前');
});

it('times without a zone are those of the device', () => {
  require('./intlSetup.ios');
  const time = (language: string, timeZone?: string) =>
    new Intl.DateTimeFormat(language, {
      hour: 'numeric',
      minute: 'numeric',
      hourCycle: 'h23',
      timeZone,
    }).format(evening);
  expect([time('en'), time('ja')]).toEqual(['03:30', '3:30']);
  expect([time('en', 'America/New_York'), time('ja', 'America/New_York')]).toEqual(['13:30', '13:30']);
});

it('after a flight, times are those of the new zone', () => {
  require('./intlSetup.ios');
  const hour = () => new Intl.DateTimeFormat('en', { hour: 'numeric', hourCycle: 'h23' }).format(evening);
  expect(hour()).toBe('03');
  device.timeZone = 'America/New_York';
  comeBack();
  device.timeZone = 'Asia/Tokyo';
  expect(hour()).toBe('13');
});

it('every zone tells the times that it has when all are prepared at once', () => {
  const days = ['1950-07-01', '2027-01-15', '2027-07-15', '2060-07-15'].map((day) => new Date(day));
  const olderNames = ['Asia/Calcutta', 'Europe/Kiev', 'US/Pacific', 'Japan', 'GMT+0', 'asia/tokyo', 'EST'];
  const readTimes = () => {
    const { tzData } = Intl.DateTimeFormat as unknown as { tzData: object };
    return [...Object.keys(tzData).sort(), ...olderNames].map((timeZone, i) => {
      const options = { timeZone, dateStyle: 'short', timeStyle: 'long' } as const;
      const format = new Intl.DateTimeFormat(i % 2 ? 'ja' : 'en', options);
      return [timeZone, format.resolvedOptions().timeZone, ...days.map(format.format)];
    });
  };
  require('./polyfills').installCommonServices();
  require('@formatjs/intl-datetimeformat/polyfill-force.js');
  require('@formatjs/intl-datetimeformat/locale-data/en.js');
  require('@formatjs/intl-datetimeformat/locale-data/ja.js');
  require('@formatjs/intl-datetimeformat/add-all-tz.js');
  const expected = readTimes();
  jest.resetModules();
  require('./intlSetup.ios');
  expect(expected.length).toBeGreaterThan(400);
  expect(readTimes()).toEqual(expected);
});

it('a zone that the app does not know yet keeps nobody out', () => {
  device.timeZone = 'Antarctica/New_Station';
  try {
    require('./intlSetup.ios');
    const hour = new Intl.DateTimeFormat('en', { hour: 'numeric', hourCycle: 'h23' }).format(new Date());
    expect(Number(hour)).toBe(new Date().getHours());
  } finally {
    device.timeZone = 'Asia/Tokyo';
  }
});

it('ranges of days are those of a browser', () => {
  const ranges = () =>
    ['en', 'ja'].flatMap((language) =>
      [{}, { dateStyle: 'medium' } as const].map((style) =>
        new Intl.DateTimeFormat(language, { ...style, timeZone: 'UTC' }).formatRange(
          evening,
          new Date('2025-03-08T18:30:00Z'),
        ),
      ),
    );
  const expected = ranges();
  require('./intlSetup.ios');
  expect(ranges()).toEqual(expected);
});

it('Android names both ends of a range of days', () => {
  const { prototype } = Intl.DateTimeFormat;
  const known = Object.getOwnPropertyDescriptor(prototype, 'formatRange')!;
  Reflect.deleteProperty(prototype, 'formatRange');
  try {
    require('./intlSetup');
    const range = (language: string, end: string) =>
      new Intl.DateTimeFormat(language, { timeZone: 'UTC' }).formatRange(evening, new Date(end));
    expect(range('en', '2025-04-08T18:30:00Z')).toBe('3/5/2025\u2009–\u20094/8/2025');
    expect(range('ja', '2025-04-08T18:30:00Z')).toBe('2025/3/5～2025/4/8');
    expect(range('ja', '2025-03-05T20:00:00Z')).toBe('2025/3/5');
  } finally {
    Object.defineProperty(prototype, 'formatRange', known);
  }
});
