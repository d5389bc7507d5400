import { startService } from '../../service/server';
import { Answering, OUTCOMES } from '../answering/Answering';
import { drawSteps, KINDS_OF_STEPS, type Step, shorten, tellSteps } from '../answering/steps';
import { App, expect, test } from '../journey';

// `RUNS=300 npm run e2e -- answering` draws many more; SEED=17 begins with another one.
const RUNS = Number(process.env.RUNS ?? 1);
const SEED = Number(process.env.SEED ?? 1);
/** Side by side. Each has enough runs that everything happens in it. */
const LANES = Math.min(4, Math.ceil(RUNS / 10));
const PATIENCE_MS = 10_000;
/** For finding the fewest steps that show a fault. */
const SHORTEN_MS = Number(process.env.SHORTEN_MS ?? 300_000);

const inShort = (fault: unknown) => String(fault).split('\n')[0];

test.describe('whatever happens, a text is sent once to the right customer, or still there', () => {
  test.describe.configure({ retries: 0 });
  for (let lane = 0; lane < LANES; lane++) {
    test(`from run ${SEED + lane}`, async ({ browser, site }, info) => {
      test.setTimeout(60_000 * RUNS + SHORTEN_MS);
      const counts: Record<string, number> = { runs: 0 };

      const walk = async (steps: Step[]) => {
        const service = await startService();
        const context = await browser.newContext();
        const app = new App(await context.newPage(), service, site.address);
        site.settings = app.settings;
        const answering = new Answering(app, service, counts);
        let taken = 0;
        try {
          app.page.setDefaultTimeout(PATIENCE_MS);
          await answering.start();
          for (const step of steps) {
            taken += 1;
            await answering.take(step);
          }
          await answering.settle();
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
        console.log(counts);
        console.log(`Run ${seed} fails: ${failure.fault}`);
        const end = Date.now() + SHORTEN_MS;
        const fewest = await shorten(failure.steps, async (fewer) => {
          if (Date.now() > end) return undefined;
          const again = await walk(fewer);
          return again && inShort(again.fault) === inShort(failure.fault) ? again.steps : undefined;
        });
        console.log(`Run ${seed} fails after: ${tellSteps(fewest)}`);
        throw failure.fault;
      }
      if (RUNS > 1) console.log(counts);
      // One run of a chosen seed is for looking at what happens in it.
      if (RUNS < LANES * 10 && process.env.SEED) return;
      expect(
        [...KINDS_OF_STEPS, ...OUTCOMES].filter((one) => !counts[one]),
        'never occurred',
      ).toEqual([]);
    });
  }
});
