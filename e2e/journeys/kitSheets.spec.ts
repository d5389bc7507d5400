/*
 * Drives the kit's Sheets page in a browser: sheets stacked on each other, a sheet reopened while
 * it closes, a search inside a sheet, and a sheet whose content changes as it leaves. The evidence
 * comes from the page itself: typed texts and close counters are read by test id, and a sheet's
 * close button stands for the sheet. A count of zero means that the sheet has left the document,
 * while being in the viewport means that it has slid in. Each test opens the page anew, so none
 * relies on what another left behind.
 */
import { drag } from '../drag';
import { expect, test } from '../kitPage';

test('sheets open three deep, keep their texts and close together', async ({ kit }) => {
  await kit.open('Sheets');
  const { page } = kit;
  // The keyboard types into whatever has the focus, so the field is clicked first. Waiting for the
  // echoed text ensures that one sheet has taken its words before the next opens over it.
  const open = async (depth: number, text: string) => {
    await page.getByRole('button', { name: `Open sheet ${depth}` }).click();
    await page.getByLabel(`Text ${depth}`).click();
    await page.keyboard.type(text);
    await expect(page.getByTestId(`text-${depth}`)).toHaveText(text);
  };
  await open(1, 'hello from the first sheet');
  await open(2, 'and from the second');
  await open(3, 'and from the third');

  // Escape must take away the topmost sheet alone: sheet 3 counts one close, and sheet 2 still
  // holds its text.
  await page.keyboard.press('Escape');
  await expect(page.getByTestId('sheet-3-closed')).toHaveText('Sheet 3 closed: 1');
  await expect(page.getByRole('button', { name: 'Close sheet 3' })).toHaveCount(0);
  await expect(page.getByLabel('Text 2')).toHaveValue('and from the second');

  await page.getByRole('button', { name: 'Open sheet 3' }).click();
  await expect(page.getByRole('button', { name: 'Close sheet 3' })).toBeVisible();
  // A dispatched click skips Playwright's check that the button can be reached by a pointer, so it
  // works on sheet 1 while sheets 2 and 3 are open above it.
  await page.getByRole('button', { name: 'Close sheet 1' }).dispatchEvent('click');
  await expect(page.getByRole('button', { name: /^Close sheet/ })).toHaveCount(0);
  await expect(page.getByTestId('sheet-1-closed')).toHaveText('Sheet 1 closed: 1');

  await page.getByRole('button', { name: 'Open sheet 1' }).click();
  await expect(page.getByLabel('Text 1')).toHaveValue('hello from the first sheet');
  // Nobody steps back from a sheet that has yet to slide in.
  await expect(page.getByRole('button', { name: 'Close sheet 1' })).toBeInViewport();
  // The page stays where it is, so there is no navigation to wait for.
  await page.goBack({ timeout: 1_000 }).catch(() => undefined);
  await expect(page.getByTestId('sheet-1-closed')).toHaveText('Sheet 1 closed: 2');
});

test('a sheet that is wanted again while it slides out comes back', async ({ kit }) => {
  await kit.open('Sheets');
  const { page } = kit;
  const close = page.getByRole('button', { name: 'Close sheet 1' });
  await page.getByRole('button', { name: 'Open sheet 1' }).click();
  await expect(close).toBeInViewport();
  // Both presses run inside the page, so the gap between them is about 100 ms, however long the
  // test's own round trips take. A slower second press could find the sheet already gone.
  await page.evaluate(() => {
    const press = (name: string) =>
      [...document.querySelectorAll<HTMLElement>('[role=button]')]
        .find(({ textContent }) => textContent === name)!
        .click();
    press('Close sheet 1');
    setTimeout(press, 100, 'Open sheet 1');
  });
  // The close is counted although the sheet comes back, and it is counted once.
  await expect(page.getByTestId('sheet-1-closed')).toHaveText('Sheet 1 closed: 1');
  await expect(close).toBeInViewport();
});

test('an item is searched and chosen in a sheet, also where movements are reduced', async ({ kit }) => {
  await kit.page.emulateMedia({ reducedMotion: 'reduce' });
  await kit.open('Sheets');
  const { page } = kit;
  const field = page.getByRole('button', { name: /^Inbox,/ });
  await field.click();
  await page.getByPlaceholder('Search inbox by name').click();
  await page.keyboard.type('INBOX 42');
  // The pattern wants a number straight after the word, so the field itself, named "Inbox, …", is
  // not counted. Typing capitals and finding "Inbox 42" shows that case does not matter.
  await expect(page.getByRole('button', { name: /^Inbox \d+$/ })).toHaveCount(1);
  await page.getByRole('button', { name: 'Inbox 42' }).click();
  await expect(field).toHaveAccessibleName('Inbox, Inbox 42');
  await expect(page.getByPlaceholder('Search inbox by name')).toHaveCount(0);
});

test('no sheet stays behind whose content changes while it goes, also where movements are reduced', async ({
  kit,
}) => {
  const { page } = kit;
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await kit.open('Sheets');
  for (let round = 0; round < 6; round++) {
    await page.getByRole('button', { name: 'Open the live sheet' }).click();
    const leave = page.getByRole('button', { name: 'Leave the live sheet' });
    await expect(leave).toBeInViewport();
    // Rounds 0, 2 and 4 drag the sheet down by 130, rounds 1, 3 and 5 press Escape, so both ways
    // out are tried three times in turn on one page.
    if (round % 2) await page.keyboard.press('Escape');
    else await drag(page.getByText('Live', { exact: true }), 0, 130);
    await expect(leave).toHaveCount(0);
  }
});
