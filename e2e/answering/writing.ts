import { expect, expectSoon } from './Screen';
import { FAULTS, type Fate } from './steps';
import type { Walk } from './Walk';

const STORAGE = 'POST /storage';
const PIXEL = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);

const MACROS = {
  plain: {
    space_world: ['How to brew', '70 °C, one minute, then pour to the last drop. Enjoy!'],
    space_tokyo: ['営業時間', '営業時間は10時から18時まで、水曜日がお休みです。'],
  },
  withActions: { space_world: ['Parcel is late'], space_tokyo: ['配送の遅れ'] },
} as const;

export const type = async (walk: Walk) => {
  const { place, kind } = await walk.atComposer();
  if (await walk.screen.isLocked()) return false;
  const mark = walk.ledger.nextMark();
  await walk.screen.typeOn(`${mark} `);
  walk.ledger.add(mark, place, kind);
};

export const changeChannel = async (walk: Walk) => {
  await walk.turnTo('reply');
  const { channelButton } = walk.screen;
  if (!(await channelButton.isVisible()) || (await walk.screen.isLocked())) return false;
  const label = (await channelButton.getAttribute('aria-label')) ?? '';
  const other = ['Hoshino Tea', 'Hoshino Tea Help'].find((name) => !label.endsWith(`, ${name}`))!;
  await walk.screen.openSheet(channelButton);
  await walk.page.getByRole('dialog').getByText(other, { exact: true }).click();
  await walk.screen.expectNoSheet();
  await expect(channelButton).toHaveAccessibleName(`Replying as, ${other}`);
};

export const leaveSomebodyOut = async (walk: Walk) => {
  await walk.turnTo('reply');
  const { place } = await walk.atComposer();
  const line = walk.screen.shown(walk.page.getByText(/^Replying to: /));
  if (!(await line.isVisible()) || (await walk.screen.isLocked())) return false;
  const count = async () => (await walk.ledger.draft(place, 'reply')).excludeReplyUserIds?.length ?? 0;
  const before = await count();
  await walk.screen.openSheet(line);
  const box = walk.page.getByRole('checkbox', { disabled: false }).last();
  const wasIncluded = await box.isChecked();
  await box.click();
  await walk.screen.closeSheet();
  expect(await count()).toBe(before + (wasIncluded ? 1 : -1));
};

export const addLink = async (walk: Walk) => {
  await walk.turnTo('reply');
  const { place } = await walk.atComposer();
  const button = walk.screen.button('Direct message link');
  if (!(await button.isVisible()) || (await walk.screen.isLocked())) return false;
  const hasLink = async () => !!(await walk.ledger.draft(place, 'reply')).sendDmLink;
  const before = await hasLink();
  await button.click();
  await expectSoon(hasLink).toBe(!before);
};

export const askAssistant = async (walk: Walk) => {
  await walk.turnTo('reply');
  const { field } = walk.screen;
  if ((await walk.screen.isLocked()) || !(await field.inputValue())) return false;
  const before = await field.inputValue();
  await walk.screen.rest();
  await walk.screen.openSheet(walk.screen.button('AI Assistant'));
  await walk.page.getByRole('button', { name: 'More friendly' }).click();
  await walk.screen.letMove();
  await walk.screen.button('Update').dblclick();
  await expect(field).toHaveValue(`${before} 😊`);
  await walk.screen.expectNoSheet();
};

export const pickMacro = async ({ page, screen }: Walk, name: string) => {
  await screen.openSheet(screen.button('Macros'));
  await page.getByRole('button', { name: new RegExp(`^${name}`) }).click();
  await screen.expectNoSheet();
};

export const insertMacro = async (walk: Walk, sort: keyof typeof MACROS) => {
  const { place } = await walk.atComposer();
  if (await walk.screen.isLocked()) return false;
  const { actionBar, field } = walk.screen;
  const before = await field.inputValue();
  const [name, body] = MACROS[sort][place.spaceId as 'space_world'];
  await pickMacro(walk, name);
  // One with placeholders says what only the service knows.
  const added = async () => (await field.inputValue()).slice(before.length);
  if (body) await expectSoon(added).toBe(body);
  else await expectSoon(added).toMatch(/^[^{]+$/);
  expect(await field.inputValue()).toContain(before);
  await expect(actionBar).toBeVisible({ visible: sort === 'withActions' });
};

export const dropActions = async (walk: Walk) => {
  await walk.atComposer();
  const { actionBar } = walk.screen;
  if (!(await actionBar.isVisible()) || (await walk.screen.isLocked())) return false;
  await walk.screen.openSheet(actionBar);
  await walk.screen.button('Remove all').click();
  await walk.screen.expectNoSheet();
  await expect(actionBar).toHaveCount(0);
};

export const mention = async (walk: Walk) => {
  await walk.turnTo('note');
  if (await walk.screen.isLocked()) return false;
  await type(walk);
  const name = walk.spaceId === 'space_world' ? 'Oliver' : '高橋';
  await walk.page.keyboard.type(`@${name}`);
  await walk.page.getByRole('button', { name: new RegExp(`^${name}`) }).click();
  await expect(walk.screen.field).toHaveValue(new RegExp(`@${name}[^@]+ $`));
};

export const addPicture = async (walk: Walk, fate: Fate) => {
  await walk.turnTo('reply');
  const { place } = await walk.atComposer();
  if (!(await walk.screen.openSheet(walk.screen.button('Select media')))) return false;
  const mark = walk.ledger.nextMark('.png');
  const fault = FAULTS[fate];
  if (fault) walk.service.control.fault({ request: STORAGE, times: 1, ...fault });
  const chooser = walk.page.waitForEvent('filechooser');
  await walk.page.getByRole('button', { name: 'Image upload' }).click();
  await (await chooser).setFiles({ name: mark, mimeType: 'image/png', buffer: PIXEL });
  await walk.screen.expectNoSheet();
  walk.ledger.add(mark, place, 'reply', !!fault && fate !== 'isLate');
};

export const removePicture = async (walk: Walk) => {
  await walk.turnTo('reply');
  const { place } = await walk.atComposer();
  const cancel = walk.page.getByRole('button', { name: 'Cancel', exact: true }).filter({ visible: true });
  if ((await cancel.count()) === 0 || (await walk.screen.isLocked())) return false;
  const before = await walk.ledger.attached(place);
  await cancel.last().click();
  walk.ledger.removePicture(place, before, await walk.ledger.attached(place));
};

/** A reply does not leave without them. */
export const takeBackFailedPictures = async ({ screen, page }: Walk) => {
  while (await screen.button('Retry').isVisible()) {
    await page.getByRole('button', { name: 'Cancel', exact: true }).filter({ visible: true }).first().click();
    await screen.rest();
  }
};

/** Pictures that still go up are taken in. */
export const endUploads = ({ service }: Walk) => service.control.release(STORAGE);
