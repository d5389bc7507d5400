import Storage from '@react-native-async-storage/async-storage';
import { shorten } from '../shorten';
import { Deciding } from './Deciding';
import { drawSteps, EXPECTED, type Step, tellSteps } from './decidingSteps';
import { startLive } from './live';

jest.mock('@/platform/deviceFacts', () => ({
  deviceFacts: { versionName: '1', buildNumber: '1', modelId: 'test', systemName: 'test' },
}));
jest.mock('@/platform/alert', () => ({
  showAlert: (alert: never) => {
    jest.requireActual('./around').around.alert = alert;
  },
}));
// As members run it: the toolkit's checks of every action cost more than all else here, and unit tests have them.
jest.mock('@reduxjs/toolkit', () =>
  jest.requireActual('../../node_modules/@reduxjs/toolkit/dist/cjs/redux-toolkit.production.min.cjs'),
);
jest.mock('@/ui/shared/sheet/BottomSheet');
jest.mock('@/ui/shared/feedback/useSnackbar', () => {
  const { useCallback } = jest.requireActual('react');
  const actual = jest.requireActual('@/ui/shared/feedback/useSnackbar');
  const { around } = jest.requireActual('./around');
  const useSnackbarV2 = (options: object) => {
    const [element, show] = actual.useSnackbarV2(options);
    const tell = (text: string) => {
      around.messages.push(text);
      show(text);
    };
    return [element, useCallback(tell, [show])];
  };
  return { ...actual, useSnackbarV2 };
});
jest.mock('@/screens/notes/NoteEditorBar', () => ({ NoteEditorBar: () => null }));
jest.mock('@/ui/shared/media/Video', () => ({ Video: () => null }));

// `RUNS=300 npm run unit -- decidingRuns` draws many more; SEED=17 begins with another one.
const RUNS = Number(process.env.RUNS ?? 3);
const SEED = Number(process.env.SEED ?? 1);
/** For finding the fewest steps that show a fault. */
const SHORTEN_S = Number(process.env.SHORTEN_S ?? 120);
// Also for finding the fewest steps that show a fault.
jest.setTimeout(600_000);

// In virtual time, texts are drawn so soon after each other that their package warns of it.
beforeAll(() => jest.spyOn(console, 'warn').mockImplementation(() => {}));

const counts: Record<string, number> = {};

/** Answers what is wrong after these steps, if anything. */
const walk = async (steps: Step[]) => {
  await Storage.clear();
  const live = await startLive();
  const deciding = new Deciding(live, counts);
  let taken = 0;
  try {
    await deciding.start();
    for (const step of steps) {
      taken += 1;
      await deciding.take(step);
    }
    const faults = [...(await deciding.findFaults()), ...live.control.mistakes];
    return faults.length > 0 ? { fault: faults.join('\n'), steps } : undefined;
  } catch (error) {
    return { fault: String((error as Error).stack), steps: steps.slice(0, taken) };
  } finally {
    await deciding.end();
    await live.end();
    // The toolkit's stand-ins for native views remember each view that was measured, and with it the whole walk.
    jest.clearAllMocks();
  }
};

/** Words, times and numbers differ from walk to walk. */
const kindOf = (fault: string) => fault.split('\n')[0]!.replace(/[\d:]+/g, '');

it.each(Array.from({ length: RUNS }, (_, i) => SEED + i))(
  'whatever happens, each decision counts once, and for what the member has seen (run %s)',
  async (seed) => {
    const failure = await walk(drawSteps(seed));
    if (!failure) return;
    process.stdout.write(`Run ${seed} fails: ${failure.fault}\n`);
    const end = process.hrtime()[0] + SHORTEN_S;
    const fewest = await shorten(failure.steps, async (fewer) => {
      if (process.hrtime()[0] > end) return undefined;
      const again = await walk(fewer);
      return again && kindOf(again.fault) === kindOf(failure.fault) ? again.steps : undefined;
    });
    throw new Error(`${failure.fault}\nIt fails after: ${tellSteps(fewest)}`);
  },
);

/** A few runs miss the rare ones at times. */
const ENOUGH_RUNS = 20;

it('the runs have shown everything', () => {
  if (RUNS >= ENOUGH_RUNS) expect(EXPECTED.filter((one) => !counts[one])).toEqual([]);
});
