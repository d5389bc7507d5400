import { type Live, startLive } from './live';

/**
 * Tests what must hold whatever happens, with a service anew for each run. `RUNS=300 npx jest e2e/store/contactRuns
 * --selectProjects live` draws many more; SEED=17 repeats one.
 */
export const randomRuns = (
  title: string,
  usualCount: number,
  run: (seed: number, live: Live) => Promise<void>,
) => {
  const count = Number(process.env.RUNS ?? usualCount);
  const firstSeed = Number(process.env.SEED ?? 1);
  jest.setTimeout(count * 60_000);

  let live: Live;
  beforeEach(async () => {
    live = await startLive();
  });
  afterEach(() => live.end());

  it.each(Array.from({ length: count }, (_, i) => firstSeed + i))(`${title} (%s)`, (seed) => run(seed, live));
};
