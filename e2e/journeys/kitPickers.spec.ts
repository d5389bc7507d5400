import { expect, test } from '../kitPage';

test('tags change with Done and with nothing else', async ({ kit }) => {
  const { page } = kit;
  await kit.open('Tags');
  const chosen = page.getByTestId('chosen-tags');
  const open = () => page.getByRole('button', { name: 'Add' }).click();
  const vip = page.getByRole('checkbox', { name: 'VIP' });

  await open();
  await vip.click();
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(chosen).toHaveText('t1 t2 t5');
  await expect(vip).toBeHidden();

  await open();
  await vip.click();
  await expect(vip).not.toBeChecked();
  await page.getByRole('button', { name: 'Close' }).click({ position: { x: 10, y: 10 } });
  await expect(vip).toBeHidden();
  await open();
  await expect(vip).toBeChecked();
  await expect(chosen).toHaveText('t1 t2 t5');
});

test('of 10,000 members, one who comes online redraws one row', async ({ kit }) => {
  const { page } = kit;
  await kit.open('People');
  await page.getByRole('button', { name: 'Many members' }).click();
  await expect(page.getByText('Member 9', { exact: true })).toBeInViewport();
  expect(await page.getByRole('button', { name: /^Member \d+$/ }).count()).toBeLessThan(100);

  const changed = await page.evaluate(
    () =>
      new Promise<string[]>((resolve) => {
        const rows = new Set<string>();
        new MutationObserver((changes) => {
          for (const { target } of changes) {
            const row = (target as Element).closest?.('[role=button]');
            if (/Member \d+$/.test(row?.textContent ?? '')) rows.add(row!.textContent!);
          }
          setTimeout(() => resolve([...rows]), 500);
        }).observe(document.body, { attributes: true, childList: true, subtree: true });
        (globalThis as any).showOnline(['u1', 'u2', 'u3', 'u4']);
      }),
  );
  expect(changed).toEqual([expect.stringContaining('Member 4')]);

  await page.getByPlaceholder('Search...').fill('9999');
  await expect(page.getByText('Member 9999')).toBeVisible();
  await expect(page.getByText('Member 9', { exact: true })).toBeHidden();
});

test('"specific users" stays chosen before anybody is', async ({ kit }) => {
  const { page } = kit;
  await kit.open('People');
  const value = page.getByTestId('visibility');
  const specific = page.getByRole('radio', { name: 'Specific users/user groups' }).first();
  await specific.click();
  await expect(value).toHaveText('{"visibleToAll":false,"userOrGroupIds":[]}');
  await expect(specific).toBeChecked();
  const support = page.getByRole('button', { name: 'Support' });
  const countBelow = await support.count();
  await page.getByRole('button', { name: 'Select Users/User Groups' }).first().click();
  // The page below the sheet shows the group as well.
  await expect(support).toHaveCount(countBelow + 1);
  await support.last().click();
  await expect(value).toHaveText('{"visibleToAll":false,"userOrGroupIds":["g1"]}');
  await expect(page.getByRole('radio', { name: 'Only me' }).last()).toBeDisabled();
});
