import { Screen as AnyScreen, expect, expectSoon } from '../answering/Screen';
import { CHANNELS, NETWORKS } from './staging';
import type { Choice, Tab, Way } from './steps';

export { expect, expectSoon };

/** First the form settles, then the app asks for previews. */
const RESTING_MS = 500;
const CHECKING_MS = 3_100;
/** After this the device has kept what was written. */
const SAVING_MS = 400;

const nameOf = (tab: Tab) => (tab === 'all' ? 'Global' : CHANNELS[tab].name);

/** A post as one tab of the composer shows it. */
interface Form {
  text: string;
  link: string | null;
  comment: string;
  /** By their widths: what a page shows has no names. */
  pictures: number[];
}

interface Sight {
  tabs: string[];
  openTab?: string;
  hasAlert: boolean;
  form?: Form & { isEditable: boolean };
  /** Each picture of the form is there. */
  isWhole: boolean;
}

/** In one question: for each step there are dozens, and over hundreds of steps they would take most of the time. */
const look = (): Sight => {
  const seen = <Kind extends HTMLElement>(selector: string) =>
    [...document.querySelectorAll<Kind>(selector)].filter(
      (element) => element.offsetWidth > 0 && element.checkVisibility({ visibilityProperty: true }),
    );
  const tabs = seen('[role="tab"]').map((tab) => ({
    name: tab.getAttribute('aria-label') ?? tab.textContent ?? '',
    isOpen: tab.getAttribute('aria-selected') === 'true',
  }));
  // Those of channels have an address of the service.
  const pictures = seen<HTMLImageElement>('img[src^="blob:"]').map(({ naturalWidth }) => naturalWidth);
  const field = seen<HTMLTextAreaElement>('[placeholder="What\'s on your mind?"]').at(-1);
  return {
    tabs: tabs.map(({ name }) => name),
    openTab: tabs.find(({ isOpen }) => isOpen)?.name,
    hasAlert: seen('[role="alertdialog"]').length > 0,
    isWhole: pictures.length >= seen('[aria-label="Media options"]').length && !pictures.includes(0),
    form: field && {
      isEditable: !field.readOnly && !field.disabled,
      text: field.value,
      link: seen<HTMLInputElement>('input[readonly]').at(-1)?.value || null,
      comment: seen<HTMLTextAreaElement>('[placeholder="Enter first comment"]').at(-1)?.value ?? '',
      pictures,
    },
  };
};

/** What a member sees while they compose a post. */
export class Screen extends AnyScreen {
  get textField() {
    return this.shown(this.page.getByPlaceholder("What's on your mind?"));
  }
  get commentField() {
    return this.shown(this.page.getByPlaceholder('Enter first comment'));
  }
  get submit() {
    return this.shown(this.page.getByRole('button', { name: /^(Send now|Schedule|Save)$/ }));
  }
  /** The composer's own. A card that tells of a failure has one as well, and stands in front. */
  get closeButton() {
    const outsideCards = this.page.locator(':not([aria-live] *)');
    return this.shown(this.page.getByRole('button', { name: 'Close', exact: true }).and(outsideCards));
  }
  get alert() {
    return this.page.getByRole('alertdialog');
  }
  get dashboard() {
    return this.page.getByRole('tab', { name: 'Publish' }).filter({ visible: true });
  }

  look() {
    return this.page.evaluate(look);
  }

  async chosenNetworks() {
    const { tabs } = await this.look();
    return NETWORKS.filter((network) => tabs.includes(nameOf(network)));
  }

  /** Where there is no such tab, the form for all. */
  async openTab(tab: Tab) {
    let sight = await this.look();
    const name = sight.tabs.includes(nameOf(tab)) ? nameOf(tab) : 'Global';
    if (sight.openTab !== name) await this.page.getByRole('tab', { name, exact: true }).click();
    const isThere = () => sight.openTab === name && !!sight.form && sight.isWhole;
    if (!isThere()) {
      await expectSoon(async () => {
        sight = await this.look();
        return isThere();
      }).toBe(true);
    }
    return sight.form!;
  }

  /** Goes to the last step, and answers when the post is to go out: "now", or a day and a time. */
  async choose(way: Exclude<Way, 'again'>) {
    await this.openOptions();
    await this.page.getByRole('radio', { name: way === 'planned' ? 'Custom time' : 'Immediately' }).click();
    const draft = this.page.getByRole('checkbox', { name: 'Save as draft' });
    if ((await draft.isChecked()) !== (way === 'draft')) await draft.click();
    if (way !== 'planned') return 'now';
    const [day, time] = await Promise.all(
      ['Date', 'Time'].map((label) =>
        this.page.getByRole('button', { name: new RegExp(`^${label}, `) }).getAttribute('aria-label'),
      ),
    );
    return `${day} ${time}`.replace(/(Date|Time), /g, '');
  }

  private async openOptions() {
    await this.button('Next').click();
    await expect(this.page.getByText('Scheduling options')).toBeVisible();
  }
  private async pickIn(sheet: RegExp, row: string | RegExp) {
    await this.openSheet(this.shown(this.page.getByRole('button', { name: sheet })));
    await this.page.getByRole('dialog').last().getByText(row).last().click();
  }
  /** Switches it on or off, where it stands. */
  async decide(choice: Choice, isOn: boolean) {
    const { page } = this;
    if (choice === 'noComments') {
      await this.openTab('linkedin');
      await page.getByRole('checkbox', { name: 'Turn off comments' }).filter({ visible: true }).click();
      return;
    }
    if (choice === 'fewReplies') {
      await this.openTab('twitter');
      await this.pickIn(/^Who can reply/, isOn ? 'Following' : 'Everyone');
      await this.expectNoSheet();
      return;
    }
    await this.openOptions();
    if (choice === 'onlyMe') {
      await page.getByRole('radio', { name: isOn ? 'Only me' : 'Share with all' }).click();
    } else if (choice === 'tag') {
      await this.pickIn(/^Add$/, 'Spring 2 春');
      await this.button('Done').click();
      await this.expectNoSheet();
    } else {
      await this.pickIn(/^Approval type/, isOn ? 'Users' : 'None');
      await this.expectNoSheet();
      if (isOn) {
        await this.pickIn(/^Approvers/, /^Emma/);
        await this.page.keyboard.press('Escape');
        await this.expectNoSheet();
      }
    }
    await this.backToForm();
  }

  /** The second picture, before the first. */
  async dragToFront() {
    const options = this.page.getByRole('button', { name: 'Media options' }).filter({ visible: true });
    const [first, second] = await Promise.all([0, 1].map((index) => options.nth(index).boundingBox()));
    // Above the bar with the options.
    const y = first!.y - 40;
    await this.page.mouse.move(second!.x + 40, y);
    await this.page.mouse.down();
    await this.page.waitForTimeout(400);
    await this.page.mouse.move(second!.x - 20, y + 2, { steps: 5 });
    await this.page.mouse.move(first!.x + 10, y + 4, { steps: 5 });
    await this.page.mouse.up();
    await this.letMove();
  }

  async tick(row: string) {
    await this.openSheet(this.button('Choose profiles'));
    await this.page.getByRole('checkbox').filter({ hasText: row }).first().click();
    await this.page.keyboard.press('Escape');
    await this.expectNoSheet();
  }

  /** By a double tap, as happens in a hurry. */
  async pressSubmit() {
    await this.rest();
    await expect(this.submit).toBeEnabled();
    await this.submit.dblclick();
  }

  /** Not at once: what led here may have stood where the button stands, and a quick tap counts as its second half. */
  async close() {
    await this.page.waitForTimeout(300);
    await this.closeButton.click();
  }

  async backToForm() {
    await this.goBack();
    await expect(this.textField).toBeVisible();
  }

  async letSave() {
    await this.pass(SAVING_MS);
  }
  /** Until the app has asked for the previews of all that stands there. */
  async letCheck() {
    await this.pass(RESTING_MS);
    await this.pass(CHECKING_MS);
  }
  /** In one leap: where the member has reduced movements, there is nothing in between. */
  override async pass(milliseconds: number) {
    await this.page.clock.fastForward(milliseconds);
  }
}
