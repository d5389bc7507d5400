/** @jest-environment <rootDir>/scripts/machineZoneEnvironment.js */

import { listCalendarDays } from './calendarDays';
import { getGroupPostsByDate } from './posts/postSchedule';

declare const setMachineZone: (zone: string) => void;

// Clocks go forward at midnight there: the day begins at one o'clock.
it.each([
  ['Asia/Beirut', '2026-03-29'],
  ['Africa/Cairo', '2026-04-24'],
  ['America/Santiago', '2026-09-06'],
  ['Europe/Berlin', '2026-03-29'],
])('%s: a list that begins on %s has all of its days', (zone, first) => {
  setMachineZone(zone);
  const last = new Date(Date.parse(first) + 2 * 86_400_000).toISOString().slice(0, 10);
  const days = listCalendarDays(first, last);
  expect([days.length, days[0], days[2]]).toEqual([3, first, last]);
});

it.each([
  ['Asia/Tokyo', '2027-01-02'],
  ['America/Los_Angeles', '2027-01-01'],
])('%s: what goes out at the end of a day in London stands on %s', (zone, day) => {
  setMachineZone(zone);
  const post = { id: 'p', publishedAt: '2027-01-01T23:30:00Z' };
  expect(getGroupPostsByDate([post])).toEqual({ [day]: [post] });
});
