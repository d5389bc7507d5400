import { type Service, startService } from '../service/server';
import { App, expect, test } from './journey';
import { shorten } from './shorten';
import { createClock } from './weather';

// `RUNS=300 npm run e2e -- answering` draws many more; SEED=17 begins with another one.
const RUNS = Number(process.env.RUNS ?? 1);
const SEED = Number(process.env.SEED ?? 1);
/** Side by side. Each has enough runs that everything happens in it. */
const LANES = Math.min(4, Math.ceil(RUNS / 10));
const PATIENCE_MS = 30_000;
/** For finding the fewest steps that show a fault. */
const SHORTEN_MS = Number(process.env.SHORTEN_MS ?? 300_000);

/** A member who does at random what members do, and keeps count of all that must not get lost. */
interface Walker<Step> {
  start: () => Promise<unknown>;
  take: (step: Step) => Promise<unknown>;
  /** Lets everything come to its end, and fails unless all is where it belongs. */
  settle: () => Promise<unknown>;
}

interface Walks<Step> {
  /** `counts` tells how often each kind of step and outcome occurred. */
  createWalker: (app: App, service: Service, counts: Record<string, number>) => Walker<Step>;
  drawSteps: (seed: number) => Step[];
  tellSteps: (steps: Step[]) => string;
  /** What has to occur at least once, or the runs have shown nothing. */
  expected: readonly string[];
}

const inShort = (fault: unknown) => String(fault).split('\n')[0];

/** Walks at random through the real app. A fault is told with as few steps as show it. */
export const testRandomWalks = <Step>(
  title: string,
  { createWalker, drawSteps, tellSteps, expected }: Walks<Step>,
) =>
  test.describe(title, () => {
    // Who looks for faults wants to hear of each at once.
    if (RUNS > 1) test.describe.configure({ retries: 0 });
    for (let lane = 0; lane < LANES; lane++) {
      test(`from run ${SEED + lane}`, async ({ browser, site }, info) => {
        test.setTimeout(300_000 * RUNS + SHORTEN_MS);
        const faults: unknown[] = [];
        const counts: Record<string, number> = { runs: 0 };

        const walk = async (steps: Step[]) => {
          const service = await startService(0, createClock());
          const context = await browser.newContext();
          const app = new App(await context.newPage(), service, site.address);
          site.settings = app.settings;
          const walker = createWalker(app, service, counts);
          let taken = 0;
          try {
            app.page.setDefaultTimeout(PATIENCE_MS);
            await walker.start();
            for (const step of steps) {
              taken += 1;
              await walker.take(step);
            }
            await walker.settle();
            expect(app.errors).toEqual([]);
            expect(service.control.mistakes).toEqual([]);
          } catch (fault) {
            await app.page.screenshot({ path: info.outputPath(`after ${taken} steps.png`) });
            return { fault, steps: steps.slice(0, taken) };
          } finally {
            await context.close();
            await service.close();
          }
        };

        for (let seed = SEED + lane; seed < SEED + RUNS; seed += LANES) {
          const steps = drawSteps(seed);
          const failure = await walk(steps);
          counts.runs += 1;
          if (!failure) continue;
          console.log(`Run ${seed} fails: ${failure.fault}`);
          const end = Date.now() + SHORTEN_MS;
          const fewest = await shorten(failure.steps, async (fewer) => {
            if (Date.now() > end) return undefined;
            const again = await walk(fewer);
            return again && inShort(again.fault) === inShort(failure.fault) ? again.steps : undefined;
          });
          console.log(`Run ${seed} fails after: ${tellSteps(fewest)}`);
          faults.push(failure.fault);
        }
        if (RUNS > 1) console.log(counts);
        if (faults.length > 0) throw faults[0];
        // One run of a chosen seed is for looking at what happens in it.
        if (RUNS < LANES * 10 && process.env.SEED) return;
        // What occurs in a single one also depends on how quick the machine is.
        const spared = RUNS === 1 ? 3 : 0;
        const missing = expected.filter((one) => !counts[one]);
        expect(missing.length > spared ? missing : [], 'never occurred').toEqual([]);
      });
    }
  });
