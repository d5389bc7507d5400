/** @jest-environment <rootDir>/scripts/machineZoneEnvironment.js */

import { getPlannerListPosts } from './plannerListPosts';

declare const setMachineZone: (zone: string) => void;

// Clocks go forward at midnight there: the day begins at one o'clock.
it.each([
  ['Asia/Beirut', '2026-03-29'],
  ['Africa/Cairo', '2026-04-24'],
  ['America/Santiago', '2026-09-06'],
  ['Europe/Berlin', '2026-03-29'],
])('%s: a list that begins on %s has a heading for each day', (zone, first) => {
  setMachineZone(zone);
  const last = new Date(Date.parse(first) + 2 * 86_400_000).toISOString().slice(0, 10);
  const rows = getPlannerListPosts(first, last, []);
  expect(rows.filter(({ isHeader }) => isHeader)).toHaveLength(3);
});
