import { CODE, PASSWORD } from '../../service/world/demo';
import { expect, test } from '../journey';

const AIKO = 'aiko@hoshino.example';

test('without a network the start says so, and goes on when the network is back', async ({
  app,
  page,
  service,
}) => {
  service.realtime.isDown = true;
  service.control.fault({ request: '*', drop: true });
  await app.openAs(AIKO);
  await expect(page.getByRole('button', { name: 'Logout' })).toBeVisible();
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByRole('button', { name: 'Try again' })).toBeVisible();

  service.control.release();
  await page.getByRole('button', { name: 'Try again' }).click();
  await app.expectHome();
});

test('a member whose start failed can sign out', async ({ app, page, service }) => {
  service.control.fault({ request: '*', drop: true });
  await app.openAs(AIKO);
  await page.getByRole('button', { name: 'Logout' }).click();
  await app.expectSignedOut();
});

test('a list of spaces that is refused, or never comes, leaves a way out', async ({ app, page, service }) => {
  const request = 'GET /v1/spaces*';
  service.control.fault({ request, status: 500 });
  await app.openAs(AIKO);
  const tryAgain = page.getByRole('button', { name: 'Try again' });
  await expect(tryAgain).toBeVisible();

  service.control.release();
  // Each time: the app asks again by itself, too.
  service.control.fault({ request, wait: true });
  await tryAgain.click();
  await expect(tryAgain).toBeHidden();
  await app.pass(15_000);
  await expect(page.getByRole('button', { name: 'Logout' })).toBeVisible();
  await tryAgain.click();
  service.control.release();
  await app.expectHome();
});

test('switching to dark mode or to Japanese keeps the screen and its requests', async ({
  app,
  page,
  service,
  context,
}) => {
  await app.open();
  await page.getByLabel('Email').fill('half-typed@');
  const background = () =>
    page.evaluate(() => {
      const shades = [...document.querySelectorAll('#root *')].map(
        (one) => getComputedStyle(one).backgroundColor,
      );
      return shades.find((shade) => shade !== 'rgba(0, 0, 0, 0)');
    });
  const light = await background();
  await page.emulateMedia({ colorScheme: 'dark' });
  await expect.poll(background).not.toBe(light);
  await expect(page.getByLabel('Email')).toHaveValue('half-typed@');

  service.control.fault({ request: 'POST /login', wait: true });
  await app.signIn(AIKO, PASSWORD);
  await expect.poll(() => service.control.requests('POST /login')).toHaveLength(1);
  await page.emulateMedia({ colorScheme: 'light' });
  const devTools = await context.newCDPSession(page);
  const userAgent = await page.evaluate(() => navigator.userAgent);
  await devTools.send('Emulation.setUserAgentOverride', { userAgent, acceptLanguage: 'ja' });
  await page.evaluate(() => dispatchEvent(new Event('languagechange')));
  await expect(page.getByLabel('メールアドレス')).toHaveValue(AIKO);
  service.control.release();
  await app.expectHome();
  expect(service.control.requests('POST /login')).toHaveLength(1);
  expect(service.control.requests('GET /v1/me')).toHaveLength(1);
  // With it goes the language: the next journey has this tab.
  await devTools.detach();
});

test('damaged storage, a refusing secure store and no realtime service keep nobody out', async ({
  app,
  page,
  service,
}) => {
  service.realtime.isDown = true;
  await page.addInitScript(() => {
    localStorage.setItem('spaces', '{"currentItemId":');
    localStorage.setItem('spacePrefs', '[1, 2');
    const { getItem, setItem } = Storage.prototype;
    const refuse = (store: Storage) => {
      if (store === sessionStorage) throw new Error('The secure store refuses.');
    };
    Storage.prototype.getItem = function (key) {
      refuse(this);
      return getItem.call(this, key);
    };
    Storage.prototype.setItem = function (key, text) {
      refuse(this);
      setItem.call(this, key, text);
    };
  });
  await app.open();
  await app.signIn(AIKO, PASSWORD);
  await app.expectHome();
});

test('the late refusal of an earlier session leaves the next member signed in', async ({
  app,
  page,
  service,
}) => {
  service.control.fault({ request: 'GET /v1/segment_user_traits', wait: true, times: 1, status: 401 });
  await app.openAs(AIKO);
  await app.expectHome();
  await expect.poll(() => service.control.requests('GET /v1/segment_user_traits')).toHaveLength(1);
  await app.signOut();
  await app.signIn('emma@hoshino.example', PASSWORD);
  await app.expectHome('emma@hoshino.example');

  service.control.release();
  await page.reload();
  await app.expectHome('emma@hoshino.example');
});

test('a member whose session ends at the last press signs in again, and finds their post', async ({
  app,
  service,
}) => {
  const field = "What's on your mind?";
  await app.openAs(AIKO, '/space_world/compose');
  await app.type(field, 'First flush');
  await app.tap('Choose profiles');
  await app.tap('Hoshino Tea Bristol');
  await app.page.keyboard.press('Escape');
  // How the channel will show it has been asked by then.
  await app.pass(3_500);
  await app.tap('Next');
  // Whatever else is asked meanwhile, the press is the first to hear of it.
  service.control.fault({ request: 'POST /v1/spaces/*/publish_posts', status: 401, times: 1 });
  await app.tap('Send now');
  await app.expectToSee(/^Your session has ended/);
  await app.expectNotToSee('Error creating post');
  await app.signIn(AIKO, PASSWORD);
  await app.expectHome();
  await app.openTab(1);
  await app.tap('Create post');
  await app.expectField(field, 'First flush');
});

test('the console of a development build holds no token, password or code', async ({
  app,
  page,
  service,
}) => {
  app.settings.IS_BUILD = '0';
  await page.addInitScript(() => {
    const lines: string[] = [];
    Object.assign(globalThis, { writtenLines: lines });
    for (const channel of ['trace', 'debug', 'info', 'log', 'warn', 'error'] as const) {
      const write = console[channel];
      console[channel] = (...things: unknown[]) => {
        const seen = new Set();
        const whole = (_key: string, value: unknown) => {
          if (typeof value !== 'object' || value === null) return value;
          if (seen.has(value)) return undefined;
          seen.add(value);
          return value instanceof Error ? { ...value, text: `${value.stack}` } : value;
        };
        lines.push(JSON.stringify(things, whole));
        write(...things);
      };
    }
  });
  const written = () =>
    page.evaluate(() => (globalThis as unknown as { writtenLines: string[] }).writtenLines);

  await app.open();
  await app.signIn(AIKO, 'a wrong password');
  await expect(page.getByText(/password is not right/)).toBeVisible();
  await app.signIn(AIKO, PASSWORD);
  await app.expectHome();
  service.control.expireSessions();
  await app.pass(60_000);
  await app.expectSignedOut();

  const lines = await written();
  expect(lines.join()).toContain('@user/refresh');
  const secrets = ['a wrong password', PASSWORD, CODE, ...service.world.tokens];
  expect(lines.filter((line) => secrets.some((secret) => line.includes(secret)))).toEqual([]);
});
