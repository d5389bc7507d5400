import type { Page } from '@playwright/test';
import type { PageTools } from '../storeOfPage';
import { median } from './median';
import { compareWithReference, measureReference } from './reference';
import type { Row } from './row';

const ROUNDS = 9;
const ACTIONS = 2_000;

/** Milliseconds for one action that concerns nobody, through reducers, epics and every subscriber. */
const measureAction = (page: Page) =>
  page.evaluate((count) => {
    const dispatch = (globalThis as unknown as PageTools).findDispatch();
    const start = performance.now();
    for (let i = 0; i < count; i++) dispatch({ type: '@bench/nothing' });
    return (performance.now() - start) / count;
  }, ACTIONS);

const MEMBERS = 5_000;

/**
 * Milliseconds for one changed member of a large organization, with all that the shown page reads of it. Measured
 * here and not in Node.js, where a table of so many records is a large object: the system hands out its memory anew
 * each time, and on a virtual machine that takes longer than everything else.
 */
const measureMember = (page: Page) =>
  page.evaluate(
    ([count, runs]) => {
      const dispatch = (globalThis as unknown as PageTools).findDispatch();
      const toRecord = (i: number, isOwner = false) => ({
        id: `member_${i}`,
        member: {
          organizationId: 'o',
          isActive: true,
          isOwner,
          user: { id: `member_${i}`, name: `Member ${i}` },
        },
      });
      const members = Array.from({ length: count }, (_, i) => toRecord(i));
      dispatch({ type: '@members/upsertMany', payload: members });
      const change = (isOwner: boolean) => {
        const start = performance.now();
        for (let i = 0; i < runs; i++)
          dispatch({ type: '@members/upsertMany', payload: [toRecord(i, isOwner)] });
        return (performance.now() - start) / runs;
      };
      // The browser has to get to know the code first.
      change(true);
      change(false);
      return change(true);
    },
    [MEMBERS, 200] as const,
  );

/** What the whole store, with every subscriber of the shown page, takes for an action. */
export const measureActions = async (page: Page, row: Row) => {
  const measure = async (name: string, measureOnce: typeof measureAction) => {
    const times: number[] = [];
    const references: number[] = [];
    for (let round = 0; round < ROUNDS; round++) {
      times.push(await measureOnce(page));
      references.push(await measureReference(page));
    }
    row(name, `${median(times).toPrecision(2)} ms`, compareWithReference(times, references));
  };
  await measure('one action that concerns nobody', measureAction);
  await measure('one of 5,000 members changed, goal: under 0.5 ms', measureMember);
};
