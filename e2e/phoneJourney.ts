import { expect } from '@playwright/test';
import { PUSHER_KEY } from '../service/realtime';
import type { Service } from '../service/server';
import { PASSWORD } from '../service/world/demo';
import { test as browserTest } from './journey';
import type { Member } from './member';
import { PhoneMember } from './phones/PhoneMember';
import type { System } from './phones/phone';
import { startJourneyService } from './weather';
import { test as base } from './worker';

export { expect };

const SYSTEMS: System[] = ['android', 'ios'];

type Journey = (phone: PhoneMember, service: Service) => Promise<unknown>;

const walk = async (title: string, system: System, journey: Journey) => {
  const service = await startJourneyService(title);
  const settings = { BASE_DOMAIN: `localhost:${service.port}`, PUSHER_KEY, IS_BUILD: '1' };
  const phone = new PhoneMember(system, settings, service);
  try {
    await journey(phone, service);
    expect(phone.faults, 'what the app wrote, broke or asked of the phone').toEqual([]);
    expect(service.control.mistakes, 'requests that the service does not know').toEqual([]);
    const secrets = [PASSWORD, ...service.world.tokens];
    const leaks = phone.written.filter((text) => secrets.some((secret) => text.includes(secret)));
    expect(leaks, 'secrets in the log').toEqual([]);
  } catch (error) {
    // What the member saw at the end tells most.
    console.log(`${phone.describe()}\n`);
    throw error;
  } finally {
    phone.close();
    await service.close();
  }
};

/** A journey on both phones. Any crash and anything that the app logs as a warning or an error fails it. */
export const onPhones = (title: string, journey: Journey, systems = SYSTEMS) => {
  for (const system of systems) base(`${title} (${system})`, () => walk(title, system, journey));
};

export const onAndroid = (title: string, journey: Journey) => onPhones(title, journey, ['android']);
export const onIos = (title: string, journey: Journey) => onPhones(title, journey, ['ios']);

/** A journey in the browser and on both phones. */
export const everywhere = (
  title: string,
  journey: (member: Member, service: Service) => Promise<unknown>,
) => {
  browserTest(`${title} (browser)`, ({ app, service }) => journey(app, service));
  onPhones(title, journey);
};
