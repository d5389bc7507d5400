import type { Page } from '@playwright/test';
import type { Service } from '../../service/server';
import { countDrawn, measureScrolling } from './drawing';
import type { Row } from './row';
import { addPosts, POSTS, SPACE } from './tabsBench';

/** A planner's morning: what a change redraws, and how three busy months scroll. */
export const measurePlannerRows = async (page: Page, address: string, service: Service, row: Row) => {
  addPosts(service);
  await page.goto(`${address}/${SPACE}/dashboard/publish`);
  // It has come to rest at today, and has heard what changed meanwhile.
  await page.waitForTimeout(5_000);
  const [today] = await page.evaluate(() =>
    (
      globalThis as unknown as {
        findProps: (fits: (props: Record<string, unknown>) => unknown) => { post: { id: string } };
      }
    )
      .findProps(({ post, onPress }) => post && onPress)
      .post.id.split('\n'),
  );
  const changed = { id: today, changes: { name: 'Changed' } };
  const one = await countDrawn(page, ['post', 'onPress'], {
    type: '@plannerPosts/updateOne',
    payload: changed,
  });
  row('rows drawn again for one changed post', String(one), 'goal: 1');
  await measureScrolling(page, `late frames while ${POSTS} posts of three months scroll`, row);
};
