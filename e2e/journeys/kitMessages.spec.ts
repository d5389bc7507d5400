import { expect, type Kit, test } from '../kitPage';

const openActions = async ({ page }: Kit, text: string) => {
  await page.getByText(text, { exact: true }).first().click({ delay: 700 });
  await expect(page.getByRole('dialog', { name: 'Message actions' })).toBeVisible();
};

test('a long press acts on the message under the finger, not on the entry that shows it', async ({ kit }) => {
  const { page } = kit;
  await kit.open('Messages');
  await openActions(kit, 'We ship everywhere.');
  await page.getByRole('button', { name: 'Translate' }).click();
  await expect(page.getByTestId('reported')).toHaveText('translate ["We ship everywhere.","fb_comment"]');

  await page.getByRole('button', { name: 'View Parent' }).click();
  await openActions(kit, 'Do you ship to Norway?');
  await page.getByRole('button', { name: 'Sentiments' }).click();
  await page.getByRole('button', { name: 'Mixed' }).click();
  await expect(page.getByTestId('reported')).toHaveText('sentiment ["parent","MIXED"]');
  await expect(page.getByRole('dialog')).toHaveCount(0);

  await page.getByText('Named an illness').click({ delay: 700 });
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('what others wrote stays text, opens no foreign scheme and loads nothing', async ({ kit }) => {
  const foreign: string[] = [];
  await kit.page.route(/example\.com/, (route) => {
    foreign.push(route.request().url());
    return route.abort();
  });
  await kit.open('Messages');
  await expect(kit.page.getByText('<b>Eve</b>')).toBeVisible();
  await expect(kit.page.getByText('<img src="https://example.com/pixel.png">')).toBeVisible();
  await kit.page.getByText('tap me').click();
  await kit.page.waitForTimeout(300);
  expect(await kit.page.title()).not.toBe('taken');
  expect(kit.page.context().pages()).toHaveLength(1);
  expect(foreign).toEqual([]);
});

test('each action says what it is for, and through which channel', async ({ kit }) => {
  const { page } = kit;
  await kit.open('Message actions');
  const row = (name: string, place = 0) => page.getByRole('button', { name, exact: true }).nth(place);
  const press = async (...names: string[]) => {
    for (const name of names) await page.getByRole('button', { name }).last().click();
  };
  const expectReport = async (action: object) => {
    await expect(page.getByTestId('reported')).toHaveText(`action [${JSON.stringify(action)}]`);
    await expect(page.getByRole('dialog')).toHaveCount(0);
  };

  // One channel has reacted with love already; a tap takes that back.
  await row('Like').click();
  await press('Love');
  await expectReport({ action: 'UNREACT', channelId: 'c1', reactionType: 'LOVE' });
  await row('Like').click();
  await page.getByRole('dialog').getByRole('button', { name: 'Like' }).click({ delay: 700 });
  await press('Angry');
  await expectReport({ action: 'REACT', channelId: 'c3', reactionType: 'ANGRY' });
  await row('Like', 2).click();
  await expectReport({ action: 'LIKE' });

  await row('Retweet').click();
  await press('teahouse_help');
  await expectReport({ action: 'RETWEET', channelId: 'c5' });

  await row('Hide').click();
  await expectReport({ action: 'HIDE' });
  await row('Show').click();
  await expectReport({ action: 'UNHIDE' });

  // It can only be purged any more, which needs a reason.
  await row('Delete', 2).click();
  await expect(page.getByRole('checkbox')).toBeDisabled();
  await press('Reason');
  await press('Protected Health Information');
  await page.getByPlaceholder('Enter more details').fill('Named an illness');
  await page.getByRole('dialog', { name: 'Delete' }).getByRole('button', { name: 'Delete' }).click();
  await expect(page.getByTestId('reported')).toHaveText(
    'delete [{"isPurgeRequest":true,"reasonCode":"phi","reasonNote":"Named an illness"}]',
  );
});
