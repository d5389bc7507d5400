import { test as base, type WorkerFixture } from '@playwright/test';
import { type PageServer, startPageServer } from './pageServer';

type Site = PageServer & { settings: Record<string, string> };

const serve = (build = ''): [WorkerFixture<Site, object>, { scope: 'worker' }] => [
  // biome-ignore lint/correctness/noEmptyPattern: the form that the runner asks for
  async ({}, use) => {
    const site = { settings: {} as Record<string, string> };
    const server = await startPageServer(build, () => site.settings);
    await use(Object.assign(site, server));
    await server.close();
  },
  { scope: 'worker' },
];

/**
 * What every kind of journey rests on. A worker serves the built pages once. As all journeys agree on that, any of them
 * can follow any other in the same worker, with the browser that already runs.
 */
export const test = base.extend<object, { site: Site; kitSite: Site }>({
  site: serve(process.env.WEB_BUILD),
  kitSite: serve(process.env.KIT_BUILD),
});
