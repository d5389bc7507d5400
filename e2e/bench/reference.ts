import type { Page } from '@playwright/test';
import { median } from './median';

/** Milliseconds that the browser needs for a fixed piece of work. */
export const measureReference = (page: Page) =>
  page.evaluate(() => {
    const start = performance.now();
    const numbers = Array.from({ length: 300_000 }, (_, i) => (i * 7919) % 300_007);
    numbers.sort((a, b) => a - b);
    JSON.parse(JSON.stringify(numbers));
    return performance.now() - start;
  });

/** Beside each time stands the fixed piece of work, done right after it: machines differ, and so do their minutes. */
export const compareWithReference = (times: number[], references: number[]) => {
  const ratio = median(times.map((time, round) => time / references[round]!));
  return `${ratio.toPrecision(2)} × a fixed piece of work, ${times.length} rounds`;
};
