import { test as base, expect, type Page } from '@playwright/test';
import { PUSHER_KEY } from '../service/realtime';
import { type Service, startService } from '../service/server';
import { ACCOUNT, PASSWORD } from '../service/world/demo';
import { type PageServer, startPageServer } from './pageServer';

export { expect };

const TOKEN_PLACE = 'com.Tallowmere';

/** The app in a browser, before a service of its own. */
export class App {
  /** What the page wrote to its console, and every address that it showed. */
  readonly written: string[] = [];
  readonly errors: string[] = [];
  settings: Record<string, string>;
  private hasClock = false;

  constructor(
    readonly page: Page,
    readonly service: Service,
    private readonly address: string,
  ) {
    this.settings = { BASE_DOMAIN: `localhost:${service.port}`, PUSHER_KEY, IS_BUILD: '1' };
    page.on('console', (message) => this.written.push(message.text()));
    page.on('framenavigated', (frame) => {
      // A link may bring a token; the app must not go on showing it.
      if (!frame.url().startsWith(`${address}/token_login`)) this.written.push(frame.url());
    });
    page.on('pageerror', (error) => this.errors.push(String(error.stack ?? error)));
  }

  async open(path = '/') {
    if (!this.hasClock) await this.page.clock.install();
    this.hasClock = true;
    await this.page.goto(`${this.address}${path}`);
  }

  /** Lets time go by for page and service, without waiting for it. */
  async pass(milliseconds: number) {
    this.service.clock.advance(milliseconds);
    await this.page.clock.runFor(milliseconds);
  }

  /** Fills in the sign-in page. */
  async signIn(mail: string, password: string) {
    await this.page.getByLabel('Email').fill(mail);
    await this.page.getByLabel('Password', { exact: true }).fill(password);
    await this.page.getByRole('button', { name: 'Login' }).click();
  }

  async expectSignedOut() {
    await expect(this.page.getByLabel('Password', { exact: true })).toBeVisible();
  }

  /** Opens the app as a member who signed in earlier. */
  async openAs(mail: string, path = '/') {
    const token = this.service.control.signIn(mail);
    await this.page.addInitScript(
      ([place, text]) => {
        // Once only: who signs out and reloads stays signed out.
        if (sessionStorage.getItem('startedSignedIn')) return;
        sessionStorage.setItem('startedSignedIn', 'true');
        sessionStorage.setItem(place, text);
      },
      [TOKEN_PLACE, token],
    );
    await this.open(path);
  }

  /** The member is in: their tabs stand, and the session is theirs. */
  async expectHome(mail = ACCOUNT.mail) {
    await expect(this.page.getByRole('tab')).toHaveCount(3);
    const { id } = this.service.world.users.find(({ email }) => email === mail)!;
    await expect.poll(() => this.service.control.requests('GET /v1/me').at(-1)?.userId).toBe(id);
  }

  /** Signs out from the settings tab. */
  async signOut() {
    await this.page.getByRole('tab').last().click();
    await this.page.getByRole('button', { name: /^(Logout|ログアウト)$/ }).click();
  }
}

type Fixtures = { service: Service; app: App };
type WorkerFixtures = { site: PageServer & { settings: Record<string, string> } };

/** Each journey has a page and a service of its own. It fails when the app asked for something unknown. */
export const test = base.extend<Fixtures, WorkerFixtures>({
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
  // biome-ignore lint/correctness/noEmptyPattern: the form that the runner asks for
  service: async ({}, use) => {
    const service = await startService();
    await use(service);
    await service.close();
  },
  app: async ({ page, service, site }, use) => {
    const app = new App(page, service, site.address);
    site.settings = app.settings;
    await use(app);
    expect.soft(service.control.mistakes, 'requests that the service does not know').toEqual([]);
    expect.soft(app.errors, 'errors that nothing caught').toEqual([]);
    const secrets = [PASSWORD, ...service.world.tokens];
    const leaks = app.written.filter((text) => secrets.some((secret) => text.includes(secret)));
    expect.soft(leaks, 'secrets in the console or in an address').toEqual([]);
  },
});
