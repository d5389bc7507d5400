import type { Locator, Page } from '@playwright/test';

/** Draws the pressed mouse over the page, as a finger swipes. */
export const dragFrom = async (page: Page, [x, y]: [x: number, y: number], dx: number, dy = 0) => {
  await page.mouse.move(x, y);
  await page.mouse.down();
  await page.mouse.move(x + dx / 2, y + dy / 2, { steps: 5 });
  await page.mouse.move(x + dx, y + dy, { steps: 5 });
  await page.mouse.up();
};

export const drag = async (target: Locator, dx: number, dy = 0) => {
  const { x, y, width, height } = (await target.boundingBox())!;
  await dragFrom(target.page(), [x + width / 2, y + height / 2], dx, dy);
};

/**
 * Two taps without a breath in between. On a busy machine a sheet leaves between the two clicks of the runner, and the
 * second hits what lay below.
 */
export const tapTwice = async (target: Locator) => {
  await target.click({ trial: true });
  await target.evaluate(async (element: HTMLElement) => {
    const { x, y, width, height } = element.getBoundingClientRect();
    const middle = { clientX: x + width / 2, clientY: y + height / 2 };
    // Without a count of clicks, a key would have made them.
    const tap = (detail: number) =>
      element.dispatchEvent(new MouseEvent('click', { ...middle, detail, bubbles: true, cancelable: true }));
    dispatchEvent(new Event('look'));
    tap(1);
    await null; // the page answers the first
    tap(2);
  });
};
