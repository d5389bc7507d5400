import { PASSWORD } from '../../service/world/demo';
import type { Place } from './Ledger';
import { expect } from './Screen';
import type { Walk } from './Walk';

export const MEMBER = 'aiko@hoshino.example';
const STRANGER = 'emma@hoshino.example';

export const leave = async (walk: Walk) => {
  if (!walk.place) return false;
  await walk.screen.goBack();
  await expect(walk.screen.inboxTab).toBeVisible();
  walk.place = undefined;
};

/** By its row in the inbox or, from elsewhere, by a notification. */
export const open = async (walk: Walk, place: Place) => {
  if (walk.place === place) return false;
  const row = walk.screen.shown(walk.page.getByText(place.name, { exact: true }));
  if (!walk.place && (await row.isVisible())) {
    await walk.screen.rest();
    await row.click();
    return walk.arrive(place);
  }
  walk.count('by a notification');
  await walk.enter(place);
};

export const reload = async (walk: Walk) => {
  walk.giveUp('reload during a send');
  const before = await walk.ledger.look();
  await walk.page.reload();
  await walk.ledger.endUploads(before);
  if (!walk.place) return expect(walk.screen.inboxTab).toBeVisible();
  await walk.expectShown();
  // What was on its way is looked for first.
  await expect(walk.screen.field).toBeEditable();
};

const endSession = async (walk: Walk) => {
  if (walk.place) await leave(walk);
  const before = await walk.ledger.look();
  walk.giveUp('sign-out during a send');
  await walk.screen.readMessages();
  await walk.screen.rest();
  await walk.screen.shown(walk.page.getByRole('tab').nth(2)).click();
  await walk.screen.shown(walk.page.getByText(/^(Logout|ログアウト)$/)).click();
  await expect(walk.page.getByRole('textbox', { name: 'Password' })).toBeVisible();
  await walk.ledger.endUploads(before);
};

const signIn = async ({ page, screen }: Walk, mail: string) => {
  await page.getByRole('textbox', { name: 'Email' }).fill(mail);
  await page.getByRole('textbox', { name: 'Password' }).fill(PASSWORD);
  await page.getByRole('button', { name: 'Login' }).click();
  await expect(page.getByRole('textbox', { name: 'Password' })).toHaveCount(0);
  await screen.rest();
};

/** And back to the conversation at which the member was. */
export const signInAgain = async (walk: Walk) => {
  await signIn(walk, MEMBER);
  await walk.enter(walk.place ?? walk.places[2]);
};

export const signOut = async (walk: Walk) => {
  await endSession(walk);
  await signInAgain(walk);
};

/** Another member signs in on the same phone, and must find nothing of what was written on it. */
export const lendPhone = async (walk: Walk) => {
  await endSession(walk);
  await signIn(walk, STRANGER);
  await walk.enter(walk.places[2]);
  await expect(walk.screen.field).toHaveValue('');
  await endSession(walk);
  await walk.ledger.forgetDrafts();
  walk.macros = walk.runs;
  await signInAgain(walk);
};
