import { test as base } from '@playwright/test';
import { type PageServer, startPageServer } from './pageServer';

type Site = PageServer & { settings: Record<string, string> };

/**
 * What every kind of journey rests on. A worker serves the built pages once. As all journeys agree on that, any of them
 * can follow any other in the same worker, with the browser that already runs.
 */
export const test = base.extend<object, { site: Site; kitSite: PageServer }>({
  site: [
    // biome-ignore lint/correctness/noEmptyPattern: the form that the runner asks for
    async ({}, use) => {
      const site = { settings: {} as Record<string, string> };
      const server = await startPageServer(process.env.WEB_BUILD ?? '', () => site.settings);
      await use(Object.assign(site, server));
      await server.close();
    },
    { scope: 'worker' },
  ],
  kitSite: [
    // biome-ignore lint/correctness/noEmptyPattern: the form that the runner asks for
    async ({}, use) => {
      const server = await startPageServer(process.env.KIT_BUILD ?? '', () => ({}));
      await use(server);
      await server.close();
    },
    { scope: 'worker' },
  ],
});
