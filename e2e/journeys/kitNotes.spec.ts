import { expect, type Kit, test } from '../kitPage';

const editorOf = ({ page }: Kit) => ({
  field: page.getByPlaceholder('Start typing @ to mention team members').first(),
  note: page.getByTestId('note'),
  choose: async (name: string) => page.getByRole('button', { name, exact: true }).click(),
});

test('a mention is written, crossed, typed around and deleted as one', async ({ kit }) => {
  const { keyboard } = kit.page;
  await kit.open('Notes');
  const { field, note, choose } = editorOf(kit);
  await expect(field).toHaveValue('Hi @Ann Smith, ask @Support about {u9}. ');

  await field.press('Control+a');
  await field.press('Control+x');
  await expect(note).toHaveText('');
  await field.press('Control+v');
  await expect(note).toHaveText('Hi {u1}, ask {g1} about {u9}. ');

  await keyboard.type('@');
  await keyboard.type('](');
  await choose('A](b');
  await keyboard.type('now {u3}!');
  await expect(note).toHaveText('Hi {u1}, ask {g1} about {u9}. {u5} now {u3}!');
  await expect(field).toHaveValue(/ now @山田 健!$/);

  await field.press('Control+Home');
  for (let step = 0; step < 4; step++) await field.press('ArrowRight');
  await keyboard.type('!');
  await expect(note).toHaveText('Hi {u1}!, ask {g1} about {u9}. {u5} now {u3}!');
  await field.press('Backspace');
  await field.press('Backspace');
  await expect(note).toHaveText('Hi , ask {g1} about {u9}. {u5} now {u3}!');
  await expect(field).toHaveValue(/^Hi , ask @Support/);
});

test('Japanese is composed beside mentions and in their names', async ({ kit }) => {
  await kit.open('Notes');
  const { field, note, choose } = editorOf(kit);
  const { compose, fix } = await kit.composer();
  await field.press('Control+a');
  await fix('＠');
  for (const text of ['や', 'やm', 'やま', '山']) await compose(text);
  await choose('山田 健');
  await expect(note).toHaveText('{u3} ');
  for (const text of ['s', 'さ', 'さn', 'さん']) {
    await compose(text);
    await expect(field).toHaveValue(`@山田 健 ${text}`);
  }
  await fix('さん');
  await expect(note).toHaveText('{u3} さん');
});

test('nothing typed while a note is on its way is lost with it', async ({ kit }) => {
  await kit.open('Notes');
  const { field, note, choose } = editorOf(kit);
  await field.press('Control+a');
  await kit.page.keyboard.type('Done');
  await kit.page.getByRole('button', { name: 'Send now' }).first().click();
  await expect(field).not.toBeEditable();
  await expect(field).toHaveValue('');
  await expect(note).toHaveText('');
  await field.press('End');
  await kit.page.keyboard.type('Next @sup');
  await choose('Support');
  await expect(note).toHaveText('Next {g1} ');
});

test('a macro adds its text and its actions', async ({ kit }) => {
  await kit.open('Notes');
  for (const round of [1, 2]) {
    await kit.page.getByRole('button', { name: 'Macros' }).click();
    await kit.page.getByRole('button', { name: 'Thanks' }).click();
    await expect(kit.page.getByTestId('macro-note')).toHaveText(
      `Hi {u1}, ask {g1} about {u9}. ${'Thank you, Mary!'.repeat(round)}`,
    );
    await expect(kit.page.getByRole('button', { name: 'Thanks' })).toBeHidden();
  }
  await kit.page.getByRole('button', { name: 'Reply actions' }).click();
  await kit.page.getByRole('button', { name: 'Remove all' }).click();
  await expect(kit.page.getByTestId('macro-actions')).toHaveText('');
});

test('a note shows text, chips and links, and loads nothing', async ({ kit }) => {
  const foreign: string[] = [];
  await kit.page.route(/example\.com/, (route) => {
    foreign.push(route.request().url());
    return route.abort();
  });
  await kit.open('Notes');
  await expect(kit.page.getByText('<b>no markup</b>').first()).toBeVisible();
  await kit.page.getByText('山田 健', { exact: true }).click();
  await expect(kit.page.getByTestId('pressed-tag')).toHaveText('山田 健');
  expect(foreign).toEqual([]);
});
