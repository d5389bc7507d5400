import { ACCOUNT } from '../../service/world/demo';
import { expect, test } from '../journey';

test('a member signs in, stays signed in, and signs out', async ({ app, page }) => {
  await app.open();
  await app.signIn(ACCOUNT.mail, 'not the password');
  await expect(page.getByText('The e-mail address or the password is not right.')).toBeVisible();

  await app.signIn(ACCOUNT.mail, ACCOUNT.pass);
  await app.expectHome();
  await expect(page.getByText('Hello, Aiko Hoshino')).toBeVisible();

  await page.reload();
  await app.expectHome();

  await app.signOut();
  await app.expectSignedOut();
  await page.reload();
  await app.expectSignedOut();
});

test('a start works whichever answer comes first', async ({ app, page, service }) => {
  service.control.fault({ request: 'GET /v1/me', wait: true });
  await app.openAs(ACCOUNT.mail);
  await expect.poll(() => service.control.requests('GET /v1/spaces')).not.toHaveLength(0);
  service.control.release();
  await app.expectHome();
  await app.signOut();
  await app.signIn('nora@hoshino.example', ACCOUNT.pass);
  await expect(page.getByText('Need Access')).toBeVisible();
});
