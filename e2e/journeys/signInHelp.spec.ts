/*
 * Runs the same journey for each pair of language and kind of help, a password reset or a sign-in
 * link. The address goes from the login page into the form, meets a refusal by the page, one by
 * the service and a dropped connection, is then sent once and comes back to the login page.
 * Requests are counted over the whole test, so an added or moved step changes the expected
 * numbers.
 */
import { expect, test } from '../journey';

const TEXTS = {
  en: {
    mail: 'Email',
    back: 'Back to login',
    wrongMail: 'Invalid Email',
    reset: {
      link: 'Forgot password?',
      title: 'Reset your password',
      send: 'Send reset instructions',
      done: 'Kindly follow the steps mentioned in the email and proceed with resetting your password.',
    },
    signInLink: {
      link: 'Get a sign-in link',
      title: 'Sign in to Tallowmere by email',
      send: 'Get a sign-in link',
      done: /^An email with one time login link has been sent/,
    },
  },
  ja: {
    mail: 'メールアドレス',
    back: 'ログインに戻る',
    wrongMail: 'メールアドレスが正しくありません',
    reset: {
      link: 'パスワードをお忘れの方',
      title: 'パスワードの再設定',
      send: '再設定方法を送信',
      done: '再設定方法をメールでお送りしました。',
    },
    signInLink: {
      link: 'ログインリンクを取得',
      title: 'メールでTallowmereにログイン',
      send: 'ログインリンクを取得',
      done: 'ログインリンクをメールでお送りしました。',
    },
  },
};

const HELPS = [
  { kind: 'reset', request: 'POST /password_reset', field: 'mail' },
  { kind: 'signInLink', request: 'POST /user_request_magic_link', field: 'email' },
] as const;

for (const language of ['en', 'ja'] as const) {
  test.describe(language, () => {
    // Set inside the group, the locale holds for its tests alone; the English group runs with the
    // default one.
    if (language === 'ja') test.use({ locale: language });
    for (const { kind, request, field } of HELPS) {
      test(`${kind}: sent once, with the address that goes from page to page`, async ({
        app,
        page,
        service,
      }) => {
        const { control } = service;
        const { mail, back, wrongMail, [kind]: texts } = TEXTS[language];
        await app.open();
        await page.getByLabel(mail).fill('aiko@hoshino');
        await expect(page.locator('html')).toHaveAttribute('lang', language);
        await page.getByRole('link', { name: texts.link }).click();
        await expect(page.getByRole('heading', { name: texts.title })).toBeVisible();
        // The login page labels its own field alike, so the last match is taken.
        const address = page.getByLabel(mail).last();
        const send = page.getByRole('button', { name: texts.send });
        await expect(address).toHaveValue('aiko@hoshino');

        await address.fill('aiko');
        await send.click();
        await expect(page.getByText(wrongMail)).toBeVisible();
        await address.fill('aiko@hoshino.example');
        control.fault({ request, status: 429, body: { title: 'Too many e-mails.' }, times: 1 });
        await send.click();
        await expect(page.getByText('Too many e-mails.')).toBeVisible();
        control.fault({ request, drop: true, times: 1 });
        await send.click();
        // The 429 and the dropped request make two. The address "aiko" has added none: the page
        // turned it down itself.
        await expect.poll(() => control.requests(request)).toHaveLength(2);
        await expect(send).toBeEnabled();

        control.fault({ request, wait: true });
        // The answer is held back, so the second click falls while the first request is still
        // open.
        await send.dblclick();
        await expect(page.getByRole('button', { name: back })).toBeDisabled();
        control.release();
        await expect(page.getByText(texts.done)).toBeVisible();
        expect(control.requests(request)).toHaveLength(3);
        // Index 2 is the third request. The two services name the address differently: `mail` for
        // the reset, `email` for the link.
        expect(control.requests(request)[2].body).toEqual({ [field]: 'aiko@hoshino.example' });

        await page.getByRole('button', { name: back }).click();
        await expect(page.getByLabel(mail)).toHaveValue('aiko@hoshino.example');
      });
    }
  });
}
