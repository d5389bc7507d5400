import { ACCOUNT, PASSWORD } from '../../service/world/demo';
import { expect, test } from '../journey';

const REQUIRED = 'This is a required field';

test('a password signs in once, however impatient the member', async ({ app, page, service }) => {
  const { control } = service;
  const login = page.getByRole('button', { name: 'Login' });
  const password = page.getByLabel('Password', { exact: true });
  await app.open();
  await login.click();
  await expect(page.getByText(REQUIRED)).toHaveCount(2);
  await expect(login).toBeDisabled();
  await page.getByLabel('Email').fill('aiko');
  await password.fill('wrong');
  await expect(page.getByText('Invalid Email')).toBeVisible();
  expect(control.requests('POST /login')).toEqual([]);

  await app.signIn(ACCOUNT.mail, 'wrong');
  await expect(page.getByText('The e-mail address or the password is not right.')).toBeVisible();
  await expect(page.getByLabel('Email')).toHaveValue(ACCOUNT.mail);
  await expect(password).toHaveAttribute('type', 'password');
  await page.getByRole('button', { name: 'Show or hide password' }).click();
  await expect(password).not.toHaveAttribute('type', 'password');
  await expect(password).toHaveValue('wrong');

  control.fault({ request: 'POST /login', drop: true, times: 1 });
  await app.signIn(ACCOUNT.mail, PASSWORD);
  await expect.poll(() => control.requests('POST /login')).toHaveLength(2);
  await expect(page.getByText('Signing in...')).toBeHidden();

  control.fault({ request: 'POST /login', wait: true });
  await login.dblclick();
  await expect(page.getByText('Signing in...')).toBeVisible();
  await page.mouse.click(20, 20);
  await expect(page.getByText('Please wait...')).toBeVisible();
  control.release();
  await app.expectHome();
  expect(control.requests('POST /login')).toHaveLength(3);
});

test('an e-mailed link says when it is spent, and works again after the network failed', async ({
  app,
  page,
  service,
}) => {
  const { control } = service;
  const link = control.signInLink(ACCOUNT.mail);
  const path = `/magic_login?${new URLSearchParams(link)}`;
  await app.open(path.replace('hash-of', 'hash-for'));
  await expect(page.getByText('This sign-in link is no longer valid.')).toBeVisible();

  control.fault({ request: 'POST /magic_link_login', drop: true, times: 1 });
  await app.open(path);
  await expect.poll(() => control.requests('POST /magic_link_login')).toHaveLength(2);
  await expect(page.getByText('Signing in...')).toBeHidden();
  await expect(page.getByRole('button', { name: 'Login' })).toBeEnabled();

  control.fault({ request: 'POST /magic_link_login', wait: true });
  await app.open(path);
  await expect(page.getByText('Signing in...')).toBeVisible();
  control.release();
  await app.expectHome();
  const sent = control.requests('POST /magic_link_login').slice(1);
  expect(sent.map(({ body }) => body)).toEqual([link, link]);
});

test('a link with a token signs in without a request, and signs nobody else in over a member', async ({
  app,
  service,
}) => {
  const { control } = service;
  await app.open(`/token_login?tokenId=${control.signIn(ACCOUNT.mail)}`);
  await app.expectHome();
  await app.open(`/token_login?tokenId=${control.signIn('emma@hoshino.example')}`);
  await app.expectHome();
  expect(control.requests('POST *login*')).toEqual([]);
});

test('single sign-on leads to the organization and back', async ({ app, page, service }) => {
  const { control } = service;
  const start = page.getByRole('button', { name: 'Log in with SSO' });
  await app.open();
  await page.getByLabel('Email').fill(ACCOUNT.mail);
  await start.click();
  await expect(page.getByRole('heading', { name: 'Single sign-on' })).toBeVisible();
  const mail = page.getByLabel('Email').last();
  await expect(mail).toHaveValue(ACCOUNT.mail);
  await start.last().click();
  await expect(page.getByText('Your organization has no single sign-on.')).toBeVisible();

  control.fault({ request: 'POST /sso_url', drop: true, times: 1 });
  await mail.fill('ben@lantern.example');
  await start.last().click();
  await expect.poll(() => control.requests('POST /sso_url')).toHaveLength(2);
  await expect(start.last()).toBeEnabled();

  // Who closes the window can begin again.
  const closed = page.waitForEvent('popup');
  await start.last().click();
  await (await closed).close();
  await expect(start.last()).toBeEnabled();

  const shown: string[] = [];
  page.on('framenavigated', (frame) => shown.push(frame.url()));
  control.fault({ request: 'POST /sso_url', wait: true });
  const opened = page.waitForEvent('popup');
  await start.last().dblclick();
  await expect(start.last()).toBeDisabled();
  await expect(page.getByRole('button', { name: 'Back to login' })).toBeDisabled();
  control.release();
  await (await opened).getByRole('link', { name: 'Continue to Tallowmere' }).click();
  await app.expectHome('ben@lantern.example');
  expect(shown.filter((url) => url.includes('token'))).toEqual([]);
  expect(control.requests('POST /sso_url')).toHaveLength(4);
});
