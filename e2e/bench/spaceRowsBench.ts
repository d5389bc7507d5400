import type { Page } from '@playwright/test';
import type { PageTools } from '../storeOfPage';

const SPACES = 50;

/** How many rows of the space chooser are drawn again when one of its spaces changes. */
export const countSpaceRows = async (page: Page) => {
  await page.evaluate((count) => {
    const spaces = Array.from({ length: count }, (_, i) => ({
      id: `bench_${i}`,
      name: `Bench ${i}`,
      organizationId: 'bench',
    }));
    (globalThis as unknown as PageTools).findDispatch()({ type: '@spaces/upsertMany', payload: spaces });
  }, SPACES);
  await page.getByRole('tab').last().click({ delay: 800 });
  await page.getByText('Bench 1', { exact: true }).waitFor();
  // The sheet still moves, and rows near the screen are added in steps.
  await page.waitForTimeout(2_000);
  const drawn = await page.evaluate(async () => {
    const tools = globalThis as unknown as PageTools;
    const rows = new Set<string>();
    tools.onDraw = (props) => {
      if ('onSpacePinned' in props && 'item' in props) rows.add((props.item as { id: string }).id);
    };
    tools.findDispatch()({
      type: '@spaces/updateOne',
      payload: { id: 'bench_1', changes: { name: 'Renamed' } },
    });
    await new Promise((resolve) => setTimeout(resolve, 500));
    tools.onDraw = undefined;
    return rows.size;
  });
  await page.getByText('Renamed', { exact: true }).waitFor();
  return drawn;
};
