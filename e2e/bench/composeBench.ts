import type { Page } from '@playwright/test';
import type { Service } from '../../service/server';
import { median } from './median';
import { FRAME_MS, measureEmptyField, measureKeys } from './typingBench';

type Row = (name: string, value: string, more?: string) => void;

const OPENINGS = 5;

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
  const create = page.getByRole('button', { name: 'Create post', exact: true });
  const openings: number[] = [];
  await page.goto(`${address}/space_world/dashboard/publish`);
  for (let i = 0; i < OPENINGS; i++) {
    await create.click({ trial: true });
    const start = performance.now();
    await create.click();
    await field.click();
    openings.push(performance.now() - start);
    await page.getByRole('button', { name: 'Close', exact: true }).click();
  }
  row('from "Create post" to a field that takes text', `${median(openings).toFixed(0)} ms`);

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
  const among = await measureKeys(page, field);
  const limit = ((await measureEmptyField(page)) + FRAME_MS).toFixed(1);
  row(
    'from a key to its letter, ten networks',
    `${among.toFixed(1)} ms`,
    `at most ${limit}: an empty field and a frame`,
  );
};
