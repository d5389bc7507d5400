import type { Page } from '@playwright/test';
import { dragFrom } from '../drag';
import { expect, test } from '../journey';

/** Opens a screen of the space as another screen would: through the navigation that React holds. */
const navigate = (page: Page, name: string, params: object) =>
  page.evaluate(
    ([screen, given]) => {
      type Navigation = { navigate: (screen: string, params: object) => void };
      type Fiber = {
        memoizedProps?: { navigation?: Navigation; route?: { name: string } };
        child?: Fiber;
        sibling?: Fiber;
      };
      const container = document.getElementById('root') as unknown as Record<string, Fiber>;
      const waiting = [container[Object.keys(container).find((key) => key.startsWith('__reactContainer'))!]];
      while (waiting.length > 0) {
        const fiber = waiting.pop()!;
        const { navigation, route } = fiber.memoizedProps ?? {};
        if (navigation && route?.name === 'Dashboard') return navigation.navigate(screen, given);
        for (const next of [fiber.sibling, fiber.child]) if (next) waiting.push(next);
      }
      throw new Error('The dashboard is not there.');
    },
    [name, params] as const,
  );

const isPlaying = (page: Page) =>
  page.evaluate(() => [...document.querySelectorAll('video')].map((film) => !film.paused));

test('pictures and films fill the screen; a film plays only while it is in view', async ({
  app,
  page,
  service,
}) => {
  const origin = `http://localhost:${service.port}`;
  const photo = (name: string) => ({ type: 'photo', title: name, url: `${origin}/pictures/${name}.svg` });
  const film = { type: 'video', media: { source: `${origin}/films/tea.webm` } };
  await app.openAs('aiko@hoshino.example');
  await app.expectHome();
  await navigate(page, 'Gallery', { media: [photo('Leaves'), film, photo('Cups')] });
  await expect(page.getByRole('img', { name: 'Leaves' })).toBeInViewport();
  expect(await isPlaying(page)).toEqual([false]);

  await dragFrom(page, [200, 300], -180);
  await expect(page.locator('video')).toBeInViewport();
  await expect.poll(() => isPlaying(page)).toEqual([true]);
  await dragFrom(page, [200, 300], -180);
  await expect(page.getByRole('img', { name: 'Cups' })).toBeInViewport();
  await expect.poll(() => isPlaying(page)).toEqual([false]);

  await dragFrom(page, [200, 300], 0, 250);
  await app.expectHome();
  await expect(page.locator('video')).toHaveCount(0);

  await navigate(page, 'Gallery', {});
  await page.getByRole('button', { name: 'Close' }).click();
  await app.expectHome();
});
