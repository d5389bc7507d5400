import { startService } from '../service/server';
import { Chance } from '../service/world/chance';

/** One journey in so many meets rough weather also when nobody asks for it. */
const SHARE = 6;

const seedOf = (title: string) => [...title].reduce((sum, letter) => sum + letter.charCodeAt(0), 0);

/**
 * A service of its own for a journey. WEATHER=7 makes it a rough one for all of them, drawn from that seed, and WEATHER=off
 * for none. The weather clears as soon as a journey stages a fault itself.
 */
export const startJourneyService = async (title: string) => {
  const service = await startService();
  const { WEATHER } = process.env;
  const seed = seedOf(title);
  const isRough = WEATHER ? WEATHER !== 'off' : new Chance(seed).is(1 / SHARE);
  if (isRough) service.control.roughen(seed + Number(WEATHER ?? 0));
  return service;
};
