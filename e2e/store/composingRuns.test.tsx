/** @jest-environment <rootDir>/scripts/machineZoneEnvironment.js */
import './mockAround';
import Storage from '@react-native-async-storage/async-storage';
import { createRoughWeather } from '../../service/weather';
import { drawSteps, tellSteps } from '../composing/steps';
import { shorten } from '../shorten';
import { around } from './around';
import { FormComposing } from './FormComposing';
import { startLive } from './live';

declare const setMachineZone: (zone: string) => void;

// `RUNS=300 npx jest e2e/store/composingRuns` draws many more; SEED=17 begins with another one.
const RUNS = Number(process.env.RUNS ?? 3);
const SEED = Number(process.env.SEED ?? 1);
// Also for finding the fewest steps that show a fault.
jest.setTimeout(600_000);

type Steps = ReturnType<typeof drawSteps>;

const OUTCOMES = [
  ...['sent (now)', 'sent (planned)', 'sent (draft)', 'refused (now)', 'late (now)'],
  ...['another version, after a word', 'without a picture, after a word', 'at once, after a word'],
  ...['held back: on its way', 'held back: a picture still goes up'],
  ...['edit', 'copy', 'customise', 'shorten', 'correct', 'drag', 'choose', 'reload'],
];
const counts: Record<string, number> = {};

/** Answers what is wrong after these steps, if anything. */
const walk = async (steps: Steps, seed: number) => {
  await Storage.clear();
  Object.assign(around, { alert: undefined, onLeave: undefined, isLeft: false });
  const live = await startLive();
  // Of three runs, one meets a bad network, and one a service that is careless of shapes.
  if (seed % 3 === 1) live.control.weather = createRoughWeather(seed).onRequest;
  live.control.isCareless = seed % 3 === 2;
  // Many a phone is wrong, in either direction.
  setMachineZone(['Europe/London', 'Asia/Tokyo', 'America/New_York', 'Pacific/Kiritimati'][seed % 4]!);
  live.service.clock.advance([0, 5, -5][Math.floor(seed / 3) % 3]! * 3_600_000);
  const composing = new FormComposing(live, counts);
  let taken = 0;
  try {
    await composing.start();
    for (const step of steps) {
      taken += 1;
      await composing.take(step);
    }
    const faults = [...(await composing.findFaults()), ...live.control.mistakes];
    return faults.length > 0 ? { fault: faults.join('\n'), steps } : undefined;
  } catch (error) {
    return { fault: String((error as Error).stack), steps: steps.slice(0, taken) };
  } finally {
    await composing.end();
    await live.end();
  }
};

/** Words, times and numbers differ from walk to walk. */
const kindOf = (fault: string) => fault.split('\n')[0]!.replace(/[\d:]+/g, '');

it.each(Array.from({ length: RUNS }, (_, i) => SEED + i))(
  'whatever happens, each channel is sent what its form shows, once (run %s)',
  async (seed) => {
    const failure = await walk(drawSteps(seed), seed);
    if (!failure) return;
    process.stdout.write(`Run ${seed} fails: ${failure.fault}\n`);
    const fewest = await shorten(failure.steps, async (fewer) => {
      const again = await walk(fewer, seed);
      return again && kindOf(again.fault) === kindOf(failure.fault) ? again.steps : undefined;
    });
    throw new Error(`${failure.fault}\nIt fails after: ${tellSteps(fewest)}`);
  },
);

it('the runs have shown everything', () => {
  if (RUNS > 1) expect(OUTCOMES.filter((one) => !counts[one])).toEqual([]);
});
