import type { EventFault } from './events';
import type { Fault } from './faults';
import { Chance } from './world/chance';

/** They bring a body along, and yet change nothing. */
const READING_POSTS = [
  /_(query|search)$/,
  /\/sections\/[^/]+\/\w+$/,
  /\/nav_folder_items\/[^/]+\/conversations$/,
  /\/(associated_messages|messages|reply_box)$/,
];

const isRead = (request: string) =>
  request.startsWith('GET ') ||
  (request.startsWith('POST ') && READING_POSTS.some((path) => path.test(request)));

/** What a bad network and a busy service do to an app, drawn from a seed. */
export const createRoughWeather = (seed: number) => {
  const chance = new Chance(seed);
  const failed = new Set<string>();
  return {
    /** Reads come late, or fail once: who asks again gets the answer. What a member sends arrives. */
    onRequest: (request: string): Fault | undefined => {
      if (!isRead(request)) return undefined;
      if (!failed.has(request) && chance.is(1 / 6)) {
        failed.add(request);
        const end = chance.is(1 / 2) ? { drop: true } : { status: 503 };
        return { request, ...end, isUnheard: true };
      }
      return chance.is(1 / 3) ? { request, wait: chance.below(800) } : undefined;
    },
    /** Answers a fate, or by how many milliseconds the event is late. */
    onEvent: (): EventFault['fate'] | number | undefined => {
      const lot = chance.below(12);
      if (lot === 0) return 'lost';
      if (lot < 3) return 'doubled';
      return lot < 6 ? chance.below(800) : undefined;
    },
  };
};

/** Here nothing says something of its own, or the list is the answer itself. */
const EXACT = new Set(['', 'data', 'spaceIds']);

/** What a record says of another one, or leaves out. */
const OTHERS = new Set([
  'assignedTo',
  'createdBy',
  'parentMessage',
  'postMessage',
  'quotedMessage',
  'senderProfile',
]);

/**
 * For `JSON.stringify`: null wherever a record leaves a field or a text out, `{}` where it leaves out another record, and
 * for a list an object that numbers its items.
 */
export const writeCarelessly = (key: string, value: unknown) => {
  if (key === 'data' && Array.isArray(value) && value.length > 0) return { ...value };
  if (EXACT.has(key)) return value;
  if (OTHERS.has(key)) return value ?? {};
  if (Array.isArray(value)) return { ...value };
  return value === undefined || value === '' ? null : value;
};
