import { steadyTime } from '@/platform/steadyTime';

// On the way for longer, as when the phone slept, an answer says nothing about the present.
const LONGEST_WAY_MS = 20_000;

const readClocks = () => [Date.now(), steadyTime()] as const;

let heard: { time: number; clocks: ReturnType<typeof readClocks> } | undefined;

const millisecondsSince = (clocks: ReturnType<typeof readClocks>) =>
  readClocks().map((time, index) => time - clocks[index]!);

/** For a request that goes out now: what it gives takes the time of the service from the answer. */
export const awaitServiceTime = () => {
  const asked = readClocks();
  return (date: unknown) => {
    const time = typeof date === 'string' ? Date.parse(date) : Number.NaN;
    const isFresh = millisecondsSince(asked).every((way) => way >= 0 && way <= LONGEST_WAY_MS);
    if (!Number.isNaN(time) && isFresh) heard = { time, clocks: readClocks() };
  };
};

/**
 * The time by the clock of the service: phones are wrong by minutes, some by days. It lies between these two, which differ
 * only when the phone has slept, or its clock was set, since the service was heard.
 */
export const serviceTime = () => {
  const times = heard ? millisecondsSince(heard.clocks).map((since) => heard!.time + since) : [Date.now()];
  const [earliest, latest] = [Math.min(...times), Math.max(...times)].map((time) =>
    new Date(time).toISOString(),
  );
  return { earliest: earliest!, latest: latest! };
};

/** For who needs one moment: right also after a sleep of the phone. */
export const serviceNow = () => new Date(serviceTime().latest);
