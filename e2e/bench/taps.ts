import type { Locator, Page } from '@playwright/test';
import { median } from './median';
import { compareWithReference, measureReference } from './reference';
import type { Row } from './row';

const ROUNDS = 7;
/** Members look before they tap. What has only just come takes no touch yet. */
const LOOK_MS = 1_000;

interface PageTimes {
  opening: Promise<number>;
  /** Where the first of what was opened has stood since, frame by frame. */
  places: number[];
}

/**
 * Milliseconds from a tap until what it opens is painted and can itself be touched. Measured in the page, as the way
 * from this process to the browser takes as long.
 */
export const measureTap = async (page: Page, tapped: Locator, opened: string) => {
  await tapped.click({ trial: true });
  await page.evaluate((path) => {
    const pageTimes = globalThis as unknown as PageTimes;
    const isInReach = (element: Element) => {
      const { left, top, width, height } = element.getBoundingClientRect();
      const touched = document.elementFromPoint(left + width / 2, top + height / 2);
      return touched !== null && element.contains(touched);
    };
    const findOpen = () => {
      const found = document.evaluate(path, document, null, XPathResult.ORDERED_NODE_SNAPSHOT_TYPE);
      return Array.from({ length: found.snapshotLength }, (_, i) => found.snapshotItem(i) as Element).find(
        isInReach,
      );
    };
    pageTimes.places = [];
    const notePlace = () => {
      const place = findOpen()?.getBoundingClientRect().top;
      if (place !== undefined) pageTimes.places.push(place);
      requestAnimationFrame(notePlace);
    };
    pageTimes.opening = new Promise<number>((resolve) => {
      const onTap = ({ timeStamp }: Event) => {
        const look = () => {
          if (!findOpen()) return requestAnimationFrame(look);
          notePlace();
          return requestAnimationFrame(() =>
            scheduler.postTask(() => resolve(performance.now() - timeStamp), { priority: 'user-blocking' }),
          );
        };
        requestAnimationFrame(look);
      };
      addEventListener('pointerup', onTap, { capture: true, once: true });
    });
  }, opened);
  await tapped.click();
  return page.evaluate(() => (globalThis as unknown as PageTimes).opening);
};

/** How far the first of what a tap has opened moves by itself within a moment. */
export const measureJump = async (page: Page) => {
  await page.waitForTimeout(1_500);
  const places = await page.evaluate(() => (globalThis as unknown as PageTimes).places);
  return Math.max(...places) - Math.min(...places);
};

type Taps = {
  /** Brings the page to where the tap is made. */
  prepare: () => Promise<unknown>;
  tapped: Locator;
  /** An XPath to what then shows. */
  opened: string;
};

export const measureTaps = async (page: Page, name: string, { prepare, tapped, opened }: Taps, row: Row) => {
  const times: number[] = [];
  const references: number[] = [];
  for (let round = 0; round <= ROUNDS; round++) {
    await page.waitForTimeout(LOOK_MS);
    await prepare();
    await page.waitForTimeout(LOOK_MS);
    const time = await measureTap(page, tapped, opened);
    const reference = await measureReference(page);
    // The first one also reads code and pictures.
    if (round === 0) continue;
    times.push(time);
    references.push(reference);
  }
  row(name, `${median(times).toFixed(0)} ms`, compareWithReference(times, references));
};
