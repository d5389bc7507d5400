import { expect, type Page } from '@playwright/test';
import { lookBeforeClicks } from './lookBeforeClicks';
import { createClock } from './weather';
import { test as base } from './worker';

export { expect };

interface Look {
  theme?: 'light' | 'dark';
  language?: 'en' | 'ja';
  /** Factor of the member's text size. */
  text?: number;
}

/** The page that shows what screens are made of. */
export class Kit {
  constructor(
    readonly page: Page,
    private readonly address: string,
  ) {}

  async open(section: string, look: Look = {}) {
    const query = new URLSearchParams({ section, ...look, text: `${look.text ?? 1}` });
    await this.page.goto(`${this.address}/?${query}`);
  }

  /** A composing keyboard, which shows characters before they are fixed. */
  async composer() {
    const session = await this.page.context().newCDPSession(this.page);
    return {
      compose: (text: string) =>
        session.send('Input.imeSetComposition', {
          text,
          selectionStart: text.length,
          selectionEnd: text.length,
        }),
      fix: (text: string) => session.send('Input.insertText', { text }),
    };
  }
}

/** Runs in the page. Nothing but the date is another one: what moves goes on as smoothly as for members. */
const moveDate = (ahead: number) => {
  const realNow = Date.now;
  const now = () => realNow() + ahead;
  if (ahead === 0) return;
  globalThis.Date = new Proxy(Date, {
    construct: (Real, given) => Reflect.construct(Real, given.length > 0 ? given : [now()]),
    get: (Real, name) => (name === 'now' ? now : Reflect.get(Real, name)),
  });
};

/** Each journey fails when the page throws. */
export const test = base.extend<{ kit: Kit }>({
  kit: async ({ page, kitSite }, use) => {
    const errors: string[] = [];
    page.on('pageerror', (error) => errors.push(String(error.stack ?? error)));
    await page.addInitScript(lookBeforeClicks);
    await page.addInitScript(moveDate, createClock().now() - Date.now());
    await use(new Kit(page, kitSite.address));
    expect.soft(errors, 'errors that nothing caught').toEqual([]);
  },
});
