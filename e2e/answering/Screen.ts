import { type Locator, type Page, expect as patientExpect } from '@playwright/test';

export const expect = patientExpect.configure({ timeout: 30_000 });
/** Looks again soon: over hundreds of steps the usual pauses add up. */
export const expectSoon = <Found>(look: () => Found | Promise<Found>, message?: string) =>
  expect.poll(look, { message, intervals: [50] });

const MOVEMENT_MS = 1_000;
/** Whoever taps twice within less means one tap. */
const NEXT_TAP_MS = 300;
const DRAWING_MS = 500;
const MESSAGE_MS = 8_000;
const LONG_PRESS_MS = 700;
const PRESS_MS = 5_000;
const LOOK_MS = 500;
const LEAPS = 4;

/** What a member sees of a conversation, and how they handle it without waiting for what only moves. */
export class Screen {
  constructor(readonly page: Page) {}

  get replyField() {
    return this.shown(this.page.getByPlaceholder('Type your message here'));
  }
  get noteField() {
    return this.shown(this.page.getByPlaceholder('Start typing @'));
  }
  get field() {
    return this.replyField.or(this.noteField);
  }
  /** Only where several channels can answer. */
  get channelButton() {
    return this.shown(this.page.getByRole('button', { name: /^Replying as/ }));
  }
  /** Only while the text carries actions. */
  get actionBar() {
    return this.shown(this.page.getByRole('button', { name: /^(Reply actions|アクション|返信アクション)/ }));
  }
  /** What came to nothing while the member was elsewhere. It stays until they have dealt with it. */
  get failure() {
    return this.page.locator('[aria-live="polite"]', {
      has: this.page.getByRole('button', { name: 'Close' }),
    });
  }
  get inboxTab() {
    return this.shown(this.page.getByRole('tab', { name: 'Engage' }));
  }
  shown(locator: Locator) {
    return locator.filter({ visible: true }).last();
  }
  button(name: string) {
    return this.shown(this.page.getByRole('button', { name, exact: true }));
  }

  /** Types behind what is there. */
  async typeOn(text: string) {
    await this.field.focus();
    await this.page.keyboard.press('Control+End');
    await this.page.keyboard.type(text);
  }

  /** On its way: nothing can be added. */
  async isLocked() {
    return !(await this.field.isEditable());
  }

  /** The button follows the text after a moment. */
  canSend() {
    return expect(this.button('Send now'))
      .toBeEnabled({ timeout: DRAWING_MS })
      .then(
        () => true,
        () => false,
      );
  }

  async isUploading() {
    return (await this.page.getByRole('progressbar').filter({ visible: true }).count()) > 0;
  }

  /** The second tap follows at once, and yet finds that the service has answered the first. */
  async tapTwice(button: Locator) {
    const { x, y, width, height } = (await button.boundingBox())!;
    const tap = async (clickCount: number) => {
      await this.page.mouse.move(x + width / 2, y + height / 2);
      await this.page.mouse.down({ clickCount });
      await this.page.mouse.up({ clickCount });
    };
    // A moment that cannot have passed before the clock hears of it.
    await this.page.clock.pauseAt(await this.page.evaluate(() => Date.now() + 10_000));
    await tap(1);
    await expect(this.field).toHaveValue('');
    await tap(2);
    await this.page.clock.resume();
  }

  /** In a few leaps: from frame to frame, most of the time would go into movements. */
  async pass(milliseconds: number) {
    for (let leap = 0; leap < LEAPS; leap++) await this.page.clock.fastForward(milliseconds / LEAPS);
  }

  /** Lets so much time go by that the next tap counts as another one. */
  async rest() {
    await this.pass(NEXT_TAP_MS);
  }
  async letMove() {
    await this.pass(MOVEMENT_MS);
  }

  /** The member is told, once the app has looked whether the text has arrived all the same. */
  async expectFailure() {
    const message = this.page
      .getByTestId('surface')
      .getByText(/^(An error occured|Something went wrong|We can’t tell yet)/);
    await expectSoon(async () => {
      await this.pass(LOOK_MS);
      return message.isVisible();
    }).toBe(true);
  }

  /** Messages of the app lie over whatever opens at the bottom of the screen. */
  async readMessages() {
    const message = this.page.locator('[data-testid="surface"][aria-live="polite"]');
    await expectSoon(async () => {
      if ((await message.count()) > 0) await this.page.clock.fastForward(MESSAGE_MS);
      return message.count();
    }).toBe(0);
  }

  async hold(target: Locator) {
    await target.hover();
    await this.page.mouse.down();
    await this.pass(LONG_PRESS_MS);
    await this.page.mouse.up();
  }

  /** Opens a sheet, if it can be opened. */
  async openSheet(opener: Locator) {
    await this.readMessages();
    try {
      await opener.click({ timeout: (await opener.isEnabled()) ? PRESS_MS : 1 });
    } catch (fault) {
      // A picture that has just come up may have taken the last place.
      if (await opener.isDisabled()) return false;
      throw fault;
    }
    await expect(this.page.getByRole('dialog')).toBeVisible();
    await this.letMove();
    return true;
  }
  /** By a tap on the page above it. */
  async closeSheet() {
    await this.button('Close').click({ position: { x: 200, y: 40 } });
    await this.expectNoSheet();
  }
  async expectNoSheet() {
    await this.letMove();
    await expect(this.page.getByRole('dialog')).toHaveCount(0);
  }

  async goBack() {
    await this.button('To navigate to previous screen').click();
  }

  async openByPush(detail: object) {
    await this.page.evaluate(
      (data) => dispatchEvent(new CustomEvent('tallowmere:push-opened', { detail: data })),
      detail,
    );
  }
}
