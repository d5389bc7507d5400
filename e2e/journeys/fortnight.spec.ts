import { Fortnight } from '../fortnight/Fortnight';
import { onPhones } from '../phoneJourney';
import { test } from '../worker';

// `DAYS=14 npm run e2e -- fortnight` goes on for two weeks; SEED=17 lives through others.
const OPENINGS = process.env.DAYS ? 10 * Number(process.env.DAYS) : 4;
const SEED = Number(process.env.SEED ?? 1);

onPhones('whenever the phone is taken out, it shows what the service has', async (phone, service) => {
  test.setTimeout(60_000 + OPENINGS * 30_000);
  const fortnight = new Fortnight(phone, service, SEED);
  await fortnight.begin();
  for (let opening = 0; opening < OPENINGS; opening++) await fortnight.lookIn(opening);
  fortnight.expectFlat();
  if (process.env.DAYS) console.log(phone.system, fortnight.counts, fortnight.burdens);
});
