import { expect, type Page } from '@playwright/test';
import { PUSHER_KEY } from '../service/realtime';
import type { Service } from '../service/server';
import { PASSWORD } from '../service/world/demo';
import { lookBeforeClicks } from './lookBeforeClicks';
import { Member, type Place, PRESSABLE, type Words } from './member';
import { startJourneyService } from './weather';
import { test as base } from './worker';

export { expect };

const TOKEN_PLACE = 'com.Tallowmere';

/**
 * Puts a movable clock into the page, which begins at the service's time. It stands still between its ticks, and of two moves of a finger at one moment
 * the second is taken for a copy of the first: so events keep the browser's own time, and add what was skipped.
 */
const installClock = async (page: Page, time: number) => {
  const context = page.context();
  await context.addInitScript(() => {
    const eventTime = Object.getOwnPropertyDescriptor(Event.prototype, 'timeStamp');
    Object.assign(window, { eventTime, browserTime: performance.now.bind(performance) });
  });
  await page.clock.install({ time });
  await context.addInitScript(lookBeforeClicks);
  await context.addInitScript(() => {
    type OwnTimes = { eventTime: { get: () => number }; browserTime: () => number; lookedFor: () => number };
    const { eventTime, browserTime, lookedFor } = window as unknown as OwnTimes;
    let skipped = 0;
    Object.defineProperty(Event.prototype, 'timeStamp', {
      configurable: true,
      get(this: Event) {
        skipped = Math.max(skipped, Math.floor((performance.now() - lookedFor() - browserTime()) / 50) * 50);
        return eventTime.get.call(this) + skipped;
      },
    });
  });
};

/** The app in a browser, before a service of its own. */
export class App extends Member {
  /** What the page wrote to its console, and every address that it showed. */
  readonly written: string[] = [];
  readonly errors: string[] = [];
  settings: Record<string, string>;
  private hasClock = false;

  constructor(
    readonly page: Page,
    service: Service,
    private readonly address: string,
  ) {
    super(service);
    this.settings = { BASE_DOMAIN: `localhost:${service.port}`, PUSHER_KEY, IS_BUILD: '1' };
    page.on('console', (message) => {
      this.written.push(message.text());
      // What a page could not draw reaches the console only: the page says so itself.
      if (message.type() === 'error' && /^\w*Error\b/.test(message.text())) this.errors.push(message.text());
    });
    page.on('framenavigated', (frame) => {
      // A link may bring a token; the app must not go on showing it.
      if (!frame.url().startsWith(`${address}/token_login`)) this.written.push(frame.url());
    });
    page.on('pageerror', (error) => this.errors.push(String(error.stack ?? error)));
  }

  async open(path = '/') {
    if (!this.hasClock) await installClock(this.page, this.service.clock.now());
    this.hasClock = true;
    await this.page.goto(`${this.address}${path}`);
  }

  /** Lets time go by for page and service, without waiting for it. */
  async pass(milliseconds: number) {
    this.service.clock.advance(milliseconds);
    await this.page.clock.runFor(milliseconds);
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

  async restart() {
    await this.page.reload();
  }

  async tap(name: Words) {
    await (await this.find(name)).click();
  }

  async placeOf(name: Words) {
    const target = await this.find(name);
    await target.scrollIntoViewIfNeeded();
    const { x, y, width, height } = (await target.boundingBox())!;
    return { x: x + width / 2, y: y + height / 2 };
  }

  async touch({ x, y }: Place) {
    await this.page.touchscreen.tap(x, y);
  }

  private async find(name: Words) {
    const exact = typeof name === 'string';
    const named = PRESSABLE.map((role) => this.page.getByRole(role, { name, exact }));
    const pressable = named.reduce((all, one) => all.or(one)).filter({ visible: true });
    const text = this.page.getByText(name, { exact }).filter({ visible: true });
    await pressable.or(text).last().waitFor();
    return ((await pressable.count()) > 0 ? pressable : text).last();
  }

  async longPress(text: Words) {
    await this.seen(text).last().click({ delay: 700 });
  }

  async closeSheet() {
    await this.page.keyboard.press('Escape');
    await this.pass(1_000);
  }

  async type(label: Words, text: string) {
    await this.field(label).fill(text);
  }

  async expectToSee(words: Words) {
    await expect(this.seen(words).last()).toBeVisible();
  }

  async expectNotToSee(words: Words) {
    await expect(this.seen(words)).toHaveCount(0);
  }

  async expectPicture(name: Words) {
    await expect(this.page.getByRole('img', { name, exact: typeof name === 'string' }).last()).toBeVisible();
  }

  async expectField(label: Words, text?: string) {
    await expect(this.field(label)).toBeVisible();
    if (text !== undefined) await expect(this.field(label)).toHaveValue(text);
  }

  async openTab(position: number) {
    await this.page.getByRole('tab').nth(position).click();
  }

  async expectTabs(count: number) {
    await expect(this.page.getByRole('tab')).toHaveCount(count);
  }

  private field(label: Words) {
    // A sheet lies over fields of the same name.
    return this.page.getByRole('textbox', { name: label, exact: typeof label === 'string' }).last();
  }

  private seen(words: Words) {
    return this.page.getByText(words, { exact: typeof words === 'string' }).filter({ visible: true });
  }
}

type Fixtures = { service: Service; app: App };

/** Each journey has a page and a service of its own. It fails when the app asked for something unknown. */
export const test = base.extend<Fixtures>({
  // biome-ignore lint/correctness/noEmptyPattern: the form that the runner asks for
  service: async ({}, use, { title }) => {
    const service = await startJourneyService(title);
    await use(service);
    await service.close();
  },
  app: async ({ page, service, site }, use) => {
    const app = new App(page, service, site.address);
    site.settings = app.settings;
    await use(app);
    // The next journey has this tab, and may not do what a member allowed in this one.
    await page.context().clearPermissions();
    expect.soft(service.control.mistakes, 'requests that the service does not know').toEqual([]);
    expect.soft(app.errors, 'errors that no member should meet').toEqual([]);
    const secrets = [PASSWORD, ...service.world.tokens];
    const leaks = app.written.filter((text) => secrets.some((secret) => text.includes(secret)));
    expect.soft(leaks, 'secrets in the console or in an address').toEqual([]);
  },
});
