import type { Page } from '@playwright/test';
import type { Service } from '../../service/server';
import { countDrawn, measureScrolling } from './drawing';
import { openSettings } from './inboxRowsBench';
import type { Row } from './row';
import { measureTaps } from './taps';

const SPACE = 'space_world';
const POSTS = 1_000;
const DAYS = 88;
const DAY = 86_400_000;

/** Fills the three months that the calendar spans. */
const addPosts = ({ world }: Service) => {
  const [like] = world.posts.where(({ spaceId, state }) => spaceId === SPACE && state === 'SCHEDULED');
  const now = new Date();
  const first = Date.UTC(now.getUTCFullYear(), now.getUTCMonth() - 1, 1, 12);
  for (let i = world.posts.where(({ spaceId }) => spaceId === SPACE).length; i < POSTS; i++) {
    const deliveryAt = new Date(first + (i % DAYS) * DAY + i * 1_000).toISOString();
    world.posts.add({ ...like, id: `post_bench_${i}`, postGroupId: null, deliveryAt });
  }
};

/** A planner's morning: how soon the day stands, what a change redraws, and how three busy months scroll. */
export const measurePlannerRows = async (page: Page, address: string, service: Service, row: Row) => {
  addPosts(service);
  await measureTaps(
    page,
    'from a tap on the planner tab to its posts',
    {
      prepare: () => openSettings(page, address),
      tapped: page.getByRole('tab').nth(1),
      opened: '//*[text() = "Published" or text() = "Scheduled"]',
    },
    row,
  );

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
  await measureScrolling(page, `late frames while ${POSTS} posts of ${DAYS} days scroll`, row);
};
