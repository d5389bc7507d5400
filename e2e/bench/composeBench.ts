import type { Page } from '@playwright/test';
import type { Service } from '../../service/server';
import type { Row } from './row';
import { measureTaps } from './taps';
import { compareTyping } from './typingBench';

/** A draft for every network, with ten pictures, as the device keeps it. */
const draftOf = ({ world }: Service) => {
  const channels = new Map(world.channels.map(({ id, network }) => [network, id]));
  const medias = world.medias.filter(({ mediaType }) => mediaType === 'photo').slice(0, 10);
  return JSON.stringify({
    type: 'post',
    socialProfiles: [...channels.values()],
    composeFormGlobal: { text: 'Tea! ', medias: medias.map(({ id }) => id) },
  });
};

/** What writing a post costs with all networks and ten pictures, and how soon a new one takes text. */
export const measureComposing = async (page: Page, address: string, service: Service, row: Row) => {
  const field = page.getByPlaceholder("What's on your mind?").filter({ visible: true }).last();
  const close = page.getByRole('button', { name: 'Close', exact: true });
  await page.goto(`${address}/space_world/dashboard/publish`);
  await measureTaps(
    page,
    'from a tap on "Create post" to a field that takes text',
    {
      prepare: async () => (await close.isVisible()) && close.click(),
      tapped: page.getByRole('button', { name: 'Create post', exact: true }),
      opened: '//textarea[starts-with(@placeholder, "What")]',
    },
    row,
  );

  await page.evaluate(
    ([space, draft]) => {
      const prefs = { ids: [space], entities: { [space!]: { id: space, composeValueV2: draft } } };
      localStorage.setItem('spacePrefs', JSON.stringify(prefs));
    },
    ['space_world', draftOf(service)],
  );
  await page.goto(`${address}/space_world/compose`);
  const tabs = page.getByRole('tab').filter({ visible: true });
  await tabs.nth(8).waitFor();
  // Each has been looked at once, and goes on following what is written.
  for (const tab of [...(await tabs.all()).reverse()]) await tab.click();
  await page.waitForTimeout(1_000);
  await compareTyping('from a key to its letter, ten networks and pictures', field, row);
};
