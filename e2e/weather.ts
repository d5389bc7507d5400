import { Clock } from '../service/clock';
import { startService } from '../service/server';
import { Chance } from '../service/world/chance';

/** One journey in so many meets rough weather also when nobody asks for it. */
const SHARE = 6;

/** A green square. The service's own drawings cost a browser a document each. */
const PHOTOGRAPH = Buffer.from(
  [
    '/9j/4AAQSkZJRgABAQAAAQABAAD/2wBDABsSFBcUERsXFhceHBsgKEIrKCUlKFE6PTBCYFVlZF9VXVtqeJmBanGQc1tdhbWGkJ6j',
    'q62rZ4C8ybqmx5moq6T/2wBDARweHigjKE4rK06kbl1upKSkpKSkpKSkpKSkpKSkpKSkpKSkpKSkpKSkpKSkpKSkpKSkpKSkpKSk',
    'pKSkpKSkpKT/wAARCABAAEADASIAAhEBAxEB/8QAFQABAQAAAAAAAAAAAAAAAAAAAAT/xAAUEAEAAAAAAAAAAAAAAAAAAAAA/8QA',
    'FgEBAQEAAAAAAAAAAAAAAAAAAAIE/8QAFBEBAAAAAAAAAAAAAAAAAAAAAP/aAAwDAQACEQMRAD8ArAZUgAAAAAAAAAAAAAAAAAAA',
    'AAAAAAAAAAP/2Q==',
  ].join(''),
  'base64',
);

/**
 * Every journey begins now, or at the time that AT names: `AT=23:00` on this day, `AT=2028-02-29T09:00` on that one. Pages
 * and phones take over the service's clock.
 */
export const createClock = () => {
  const { AT } = process.env;
  const today = new Date().toLocaleDateString('sv');
  return new Clock(AT ? Date.parse(AT.includes('T') ? AT : `${today}T${AT}`) : undefined);
};

const seedOf = (title: string) => [...title].reduce((sum, letter) => sum + letter.charCodeAt(0), 0);

/**
 * A service of its own for a journey. WEATHER=7 makes it a rough one for all of them, drawn from that seed, and WEATHER=off
 * for none. The weather clears as soon as a journey stages a fault itself.
 */
export const startJourneyService = async (title: string) => {
  const service = await startService(0, createClock());
  service.control.photographs = [PHOTOGRAPH];
  const { WEATHER } = process.env;
  const seed = seedOf(title);
  const isRough = WEATHER ? WEATHER !== 'off' : new Chance(seed).is(1 / SHARE);
  if (isRough) service.control.roughen(seed + Number(WEATHER ?? 0));
  return service;
};
