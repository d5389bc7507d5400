import { Screen as AnyScreen, expect, expectSoon } from '../answering/Screen';
import { CHANNELS, NETWORKS } from './staging';
import type { Tab, Way } from './steps';

export { expect, expectSoon };

/** First the form settles, then the app asks for previews. */
const RESTING_MS = 500;
const CHECKING_MS = 3_100;
/** After this the device has kept what was written. */
const SAVING_MS = 400;

const nameOf = (tab: Tab) => (tab === 'all' ? 'Global' : CHANNELS[tab].name);

/** A post as one tab of the composer shows it. */
export interface Form {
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
  async choose(way: Way) {
    await this.button('Next').click();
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
