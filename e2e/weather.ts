import { startService } from '../service/server';

const WEATHER = process.env.WEATHER;

/** A service of its own for a journey. With WEATHER=7 it is a rough one, drawn from that seed. */
export const startJourneyService = async (title: string) => {
  const service = await startService();
  if (WEATHER) service.control.roughen(Number(WEATHER) + title.length);
  return service;
};
