import type { Page } from '@playwright/test';
import { LONG_THREAD } from '../../service/world/longThread';
import type { PageTools } from '../storeOfPage';

/** How many entries of a thread are drawn again when one of its messages is liked. */
export const countThreadEntries = async (page: Page, address: string) => {
  await page.goto(`${address}/space_world/conversations/${LONG_THREAD}`);
  await page.getByText('See you on Saturday!').last().waitFor();
  // Entries near the screen are added in steps.
  await page.waitForTimeout(4_000);
  return page.evaluate(async (id) => {
    const tools = globalThis as unknown as PageTools;
    const entries = new Set<string>();
    tools.onDraw = (props) => {
      if ('onMessageAction' in props && 'item' in props) entries.add((props.item as { id: string }).id);
    };
    tools.findDispatch()({
      type: '@associatedMessages/updateOne',
      payload: { id, changes: { userActivityMap: { LIKE: ['ch_facebook'] } } },
    });
    await new Promise((resolve) => setTimeout(resolve, 500));
    tools.onDraw = undefined;
    return entries.size;
  }, `${LONG_THREAD}_m478`);
};
