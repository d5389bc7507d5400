import type { ConfigType, Dayjs, PluginFunc } from 'dayjs';

declare module 'dayjs' {
  interface Dayjs {
    /** The same instant in a zone, or the same wall clock read there. */
    tz(zone?: string, keepLocalTime?: boolean): Dayjs;
  }
  interface DayjsZones {
    /** A text is read as wall-clock time in the zone; everything else is an instant. */
    (date: ConfigType, zone?: string): Dayjs;
    (date: string, format: string, zone: string): Dayjs;
    guess(): string;
  }
  const tz: DayjsZones;
}

/** What a zoned value is made of inside: its wall clock kept as if it were UTC, and the distance to UTC. */
type ZonedInternals = Dayjs & {
  $L: string;
  $d: Date;
  $x: { zone?: string; zoneOffset?: number };
};

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;
const CLOCK_UNITS = /^(h|m|s|ms|hours?|minutes?|seconds?|milliseconds?)$/;
const TEXT_WITH_OFFSET = /T.*(Z|[+-]\d\d:?\d\d)$/i;

// Made once for each zone: this is by far the slowest part.
const clocks = new Map<string, Intl.DateTimeFormat>();

const clockOf = (zone: string) => {
  let clock = clocks.get(zone);
  if (!clock) {
    clock = new Intl.DateTimeFormat('en-US', {
      timeZone: zone,
      hourCycle: 'h23',
      year: 'numeric',
      month: 'numeric',
      day: 'numeric',
      hour: 'numeric',
      minute: 'numeric',
      second: 'numeric',
    });
    clocks.set(zone, clock);
  }
  return clock;
};

/** Milliseconds by which the zone's clock is ahead of UTC at an instant. */
const offsetAt = (instant: number, zone: string) => {
  const part: Record<string, string> = {};
  for (const { type, value } of clockOf(zone).formatToParts(instant)) part[type] = value;
  const wall = Date.UTC(
    Number(part.year),
    Number(part.month) - 1,
    Number(part.day),
    Number(part.hour) % 24,
    Number(part.minute),
    Number(part.second),
  );
  return wall - Math.floor(instant / 1000) * 1000;
};

/**
 * The instant at which the zone's clock shows `wall`. A time that comes twice, when clocks go back, means the
 * first one unless `prefers` says otherwise. One that clocks skip moves on by the length of the gap.
 */
const instantOf = (wall: number, zone: string, prefers?: number | 'last') => {
  const before = offsetAt(wall - DAY, zone);
  const after = offsetAt(wall + DAY, zone);
  const fitting = [before, after].filter((offset) => offsetAt(wall - offset, zone) === offset);
  if (fitting.length === 0) return wall - before;
  if (typeof prefers === 'number' && fitting.includes(prefers)) return wall - prefers;
  return wall - (prefers === 'last' ? Math.min(...fitting) : Math.max(...fitting));
};

/**
 * Dates in named zones. A zoned value keeps its wall clock in UTC fields, so that neither the clock changes of
 * the device's own zone nor those between two dates can shift it. Needs the "utc" plugin before it.
 */
export const zonedDates: PluginFunc = (_options, DayjsClass, dayjs) => {
  const proto = DayjsClass.prototype;
  const { isUTC, set, utcOffset, valueOf: plainValueOf } = proto;
  const add = proto.add as (amount: number, unit?: string) => Dayjs;
  const startOf = proto.startOf as (unit?: string, isStart?: boolean) => Dayjs;
  const diff = proto.diff as (other?: ConfigType, unit?: string, exact?: boolean) => number;

  const zoneOf = (value: Dayjs) => (value as ZonedInternals).$x.zone;
  const offsetOf = (value: Dayjs) => (value as ZonedInternals).$x.zoneOffset ?? 0;

  const inZone = (instant: number, zone: string, locale: string) => {
    const zoneOffset = Number.isNaN(instant) ? 0 : offsetAt(instant, zone);
    const value = dayjs.utc(instant + zoneOffset).locale(locale) as ZonedInternals;
    value.$x = { zone, zoneOffset };
    return value;
  };

  /** The wall clock of any value as a plain UTC one, on which arithmetic knows no clock changes. */
  const wallOf = (value: Dayjs) =>
    dayjs
      .utc(
        Date.UTC(
          value.year(),
          value.month(),
          value.date(),
          value.hour(),
          value.minute(),
          value.second(),
          value.millisecond(),
        ),
      )
      .locale(value.locale());

  const readIn = (zone: string, wall: Dayjs, prefers?: number | 'last') =>
    inZone(wall.isValid() ? instantOf(wall.valueOf(), zone, prefers) : Number.NaN, zone, wall.locale());

  const guess = () => Intl.DateTimeFormat().resolvedOptions().timeZone;

  proto.tz = function (this: Dayjs, zone = guess(), keepLocalTime = false) {
    return keepLocalTime ? readIn(zone, wallOf(this)) : inZone(this.valueOf(), zone, this.locale());
  };

  const tz = (date: unknown, formatOrZone?: string, zoneAfterFormat?: string) => {
    const zone = zoneAfterFormat ?? formatOrZone ?? guess();
    const format = zoneAfterFormat === undefined ? undefined : formatOrZone;
    if (typeof date !== 'string' || (!format && TEXT_WITH_OFFSET.test(date))) {
      return dayjs(date as Date).tz(zone);
    }
    return readIn(zone, dayjs.utc(date, format));
  };
  Object.assign(dayjs, { tz: Object.assign(tz, { guess }) });

  proto.valueOf = function (this: Dayjs) {
    return zoneOf(this) ? (this as ZonedInternals).$d.getTime() - offsetOf(this) : plainValueOf.call(this);
  };

  proto.isUTC = function (this: Dayjs) {
    return !zoneOf(this) && isUTC.call(this);
  };

  proto.utcOffset = function (this: Dayjs, offset?: number | string, keepLocalTime?: boolean) {
    if (!zoneOf(this)) return utcOffset.call(this, offset as number, keepLocalTime);
    if (offset === undefined) return offsetOf(this) / MINUTE;
    return keepLocalTime
      ? dayjs(wallOf(this).format('YYYY-MM-DDTHH:mm:ss.SSS')).utcOffset(offset, true)
      : dayjs(this.valueOf()).locale(this.locale()).utcOffset(offset);
  } as typeof proto.utcOffset;

  proto.add = function (this: Dayjs, amount: number, unit?: string) {
    const zone = zoneOf(this);
    if (!zone) return add.call(this, amount, unit);
    const moved = add.call(wallOf(this), amount, unit);
    return !unit || CLOCK_UNITS.test(unit)
      ? inZone(moved.valueOf() - offsetOf(this), zone, this.locale())
      : readIn(zone, moved, offsetOf(this));
  } as typeof proto.add;

  proto.set = function (this: Dayjs, unit: 'day', value: number) {
    const zone = zoneOf(this);
    return zone
      ? readIn(zone, set.call(wallOf(this), unit, value), offsetOf(this))
      : set.call(this, unit, value);
  } as typeof proto.set;

  proto.startOf = function (this: Dayjs, unit: string, isStart = true) {
    const zone = zoneOf(this);
    // Without a unit, comparisons mean the very instant.
    if (!zone || !unit) return startOf.call(this, unit, isStart);
    const bound = startOf.call(wallOf(this), unit, isStart);
    return readIn(zone, bound, CLOCK_UNITS.test(unit) ? offsetOf(this) : isStart ? undefined : 'last');
  } as typeof proto.startOf;

  proto.diff = function (this: Dayjs, other?: ConfigType, unit?: string, exact?: boolean) {
    const zone = zoneOf(this);
    if (zone) return diff.call(this, dayjs(other).tz(zone), unit, exact);
    return diff.call(this, dayjs.isDayjs(other) && zoneOf(other) ? other.local() : other, unit, exact);
  } as typeof proto.diff;
};
