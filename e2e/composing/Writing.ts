import type { Page } from '@playwright/test';
import type { Service } from '../../service/server';
import type { App } from '../journey';
import { drawPicture, type Mark, nameOfWidth } from './Ledger';
import { expect, expectSoon, Screen } from './Screen';
import { StepTaker } from './StepTaker';
import { CHANNELS, FAULTS, NETWORKS, SPACE, STORAGE } from './staging';
import type { Choice, Fate, Network, Tab } from './steps';
import { Wishes, withoutLastWord } from './Wishes';

/** What a member does in the open composer. */
export abstract class Writing extends StepTaker {
  protected readonly page: Page;
  protected readonly screen: Screen;
  /** Pictures that still go up. */
  protected late: Mark[] = [];
  /** Those that did not. */
  protected failed: Mark[] = [];

  constructor(
    { page }: App,
    protected readonly service: Service,
    counts: Record<string, number>,
  ) {
    super(service, counts);
    this.page = page;
    this.screen = new Screen(page);
  }

  /** By the button of the planner, if the composer is not open. */
  protected async compose() {
    const { hasAlert, form } = await this.screen.look();
    if (hasAlert) await this.screen.alert.getByRole('button').last().click();
    if (form || !(await this.screen.dashboard.isVisible())) return;
    const create = this.screen.button('Create post');
    if (!(await create.isVisible())) await this.screen.dashboard.click();
    await this.screen.readMessages();
    await create.click();
    await expect(this.screen.textField).toBeVisible();
    // "Next" stands where this button stood: a tap at once would be the second half of a double tap.
    await this.screen.rest();
    await this.meetDraft();
  }
  protected async meetDraft() {
    await this.expectChannels();
    // What the service has meanwhile is no draft any more.
    if (this.sent === `${this.wishes}` && !this.ledger.isIn(await this.readDraft())) this.beginAnew();
  }
  /** After a start, they come a moment later than the post. */
  private async expectChannels() {
    await expectSoon(async () => {
      const { socialProfiles = [] } = JSON.parse((await this.readDraft()) || 'null') ?? {};
      const kept = NETWORKS.filter((network) => socialProfiles.includes(CHANNELS[network].id));
      return `${await this.screen.chosenNetworks()}` === `${kept}`;
    }, 'the channels of the draft are there').toBe(true);
  }
  protected override beginAnew() {
    super.beginAnew();
    this.failed = [];
  }

  /** Where there is no such tab, at the form for all. Answers whether something can be written there. */
  protected async at(tab: Tab): Promise<boolean> {
    await this.compose();
    return (await this.screen.openTab(tab)).isEditable;
  }
  private async tabOf(tab: Tab): Promise<Tab> {
    return tab === 'all' || (await this.screen.chosenNetworks()).includes(tab) ? tab : 'all';
  }

  /** One for which the post is, chosen now if there was none. */
  private async anyNetwork() {
    await this.compose();
    if ((await this.screen.chosenNetworks()).length === 0) await this.toggle('facebook');
    return (await this.screen.chosenNetworks())[0] ?? 'all';
  }

  /** At the end of what stands there. */
  protected async type(tab: Tab, toText = (mark: string) => `${mark} `) {
    if (!(await this.at(tab))) return false;
    await this.choose(tab);
    await this.typeOn(tab, toText(this.ledger.write('w').mark));
    if (tab !== 'all') this.count('a network has something of its own');
  }
  private async typeOn(tab: Tab, text: string) {
    await this.screen.textField.focus();
    await this.page.keyboard.press('Control+End');
    await this.page.keyboard.type(text);
    this.wish(() => this.wishes.change(tab, { text: `${this.wishes.forms[tab].text}${text}` }));
  }
  private async fill(tab: Tab, text: string) {
    await this.screen.textField.fill(text);
    this.wish(() => this.wishes.change(tab, { text }));
  }

  protected addLink(tab: Tab) {
    return this.type(tab, (mark) => `https://${mark}.example `);
  }

  protected async correct(tab: Tab) {
    if (!(await this.at(tab))) return false;
    const at = await this.tabOf(tab);
    const { text } = this.wishes.forms[at];
    const left = withoutLastWord(text);
    const word = `${this.ledger.write('w').mark} `;
    await this.screen.textField.focus();
    await this.page.keyboard.press('Control+End');
    for (let letter = left.length; letter < text.length; letter++)
      await this.page.keyboard.press('Backspace');
    await this.page.keyboard.type(word);
    this.wish(() => this.wishes.change(at, { text: `${left}${word}` }));
  }

  protected async erase(tab: Tab) {
    if (!(await this.at(tab))) return false;
    await this.fill(await this.tabOf(tab), '');
  }

  protected async shorten(network: Network) {
    if (!(await this.at('all'))) return false;
    await this.choose(network);
    await this.screen.openTab(network);
    await this.fill(network, withoutLastWord(this.wishes.forms.all.text));
  }

  /** Gives a network words of its own, and takes them back: then it follows the others again. */
  protected async customise(network: Network) {
    if (!(await this.at('all'))) return false;
    await this.choose(network);
    await this.screen.openTab(network);
    await this.typeOn(network, 'of its own');
    await this.fill(network, this.wishes.forms.all.text);
    await this.type('all');
    await this.screen.openTab(network);
    await expect(this.screen.textField).toHaveValue(this.wishes.forms.all.text);
  }

  protected async comment(tab: Tab, toText: () => string) {
    if (!(await this.at(tab))) return false;
    const isThere = await this.screen.commentField.isVisible();
    if (!isThere) await this.at('all');
    const at = isThere ? await this.tabOf(tab) : 'all';
    const comment = toText();
    await this.screen.commentField.fill(comment);
    this.wish(() => this.wishes.change(at, { comment }));
  }

  protected async removeLink(tab: Tab) {
    if (!(await this.at(tab))) return false;
    // A link that was just typed shows a moment later.
    await this.screen.letMove();
    const remove = this.screen.button('Remove link');
    if (!(await remove.isVisible())) return false;
    await remove.click();
    await expect(remove).toHaveCount(0);
  }

  protected async decide(choice: Choice) {
    if (!(await this.at('all'))) return false;
    if (choice === 'noComments') await this.choose('linkedin');
    if (choice === 'fewReplies') await this.choose('twitter');
    const isOn = this.wishes.choose(choice);
    await this.screen.decide(choice, isOn);
    await this.compose();
  }

  /** Whoever has words for a network wants them published there. */
  protected async choose(tab: Tab) {
    if (tab === 'all' || (await this.screen.chosenNetworks()).includes(tab)) return;
    await this.toggle(tab);
    await this.screen.openTab(tab);
  }
  protected async toggle(network: Network) {
    if (!(await this.at('all'))) return false;
    await this.screen.tick(CHANNELS[network].row);
  }

  protected async addPicture(tab: Tab, fate: Fate) {
    if (!(await this.at(tab))) return false;
    const at = await this.tabOf(tab);
    const add = this.screen.button('Add media');
    if (!(await add.isVisible())) return false;
    await this.screen.openSheet(add);
    const upload = this.screen.button('Image upload');
    if (await upload.isDisabled()) {
      await this.page.keyboard.press('Escape');
      await this.screen.expectNoSheet();
      return false;
    }
    const fault = FAULTS[fate];
    if (fault) this.service.control.fault({ request: STORAGE, times: 1, ...fault });
    const picture = this.ledger.write('p');
    const chooser = this.page.waitForEvent('filechooser');
    await upload.click();
    const file = drawPicture(picture.mark);
    await (await chooser).setFiles(file);
    await this.screen.expectNoSheet();
    this.wish(() => this.wishes.change(at, { pictures: [...this.wishes.forms[at].pictures, file.name] }));
    const retry = this.screen.button('Retry');
    if (fate === 'isLost') {
      await expect(retry).toBeVisible();
      this.failed.push(picture);
      return;
    }
    if (fate === 'isRefused') await retry.click();
    if (fate === 'isLate') this.late.push(picture);
    else await this.expectInDraft(picture);
  }

  protected expectInDraft({ mark }: Mark) {
    return expectSoon(() => this.readDraft()).toContain(mark);
  }

  /** What the member can do something with. */
  private shownPictures(tab: Tab) {
    const hidden = [...this.late, ...this.failed].map(({ mark }) => drawPicture(mark).name);
    return this.wishes.forms[tab].pictures.filter((name) => !hidden.includes(name));
  }

  protected async removePicture(tab: Tab) {
    if (!(await this.at(tab))) return false;
    const at = await this.tabOf(tab);
    const [first] = this.shownPictures(at);
    const options = this.page
      .getByRole('button', { name: 'Media options' })
      .filter({ visible: true })
      .first();
    if (!first || !(await options.isVisible())) return false;
    await this.screen.openSheet(options);
    await this.screen.button('Delete').click();
    await this.screen.expectNoSheet();
    const pictures = this.wishes.forms[at].pictures.filter((name) => name !== first);
    this.wish(() => this.wishes.change(at, { pictures }));
  }

  protected async drag(tab: Tab) {
    if (!(await this.at(tab))) return false;
    const at = await this.tabOf(tab);
    const [, second] = this.shownPictures(at);
    if (!second) return false;
    const readOrder = async () => `${(await this.screen.openTab(tab)).pictures}`;
    const before = await readOrder();
    await this.screen.dragToFront();
    // On a busy machine, a long press can be taken for a short one.
    if ((await readOrder()) === before) await this.screen.dragToFront();
    if ((await readOrder()) === before) return false;
    const others = this.wishes.forms[at].pictures.filter((name) => name !== second);
    this.wish(() => this.wishes.change(at, { pictures: [second, ...others] }));
  }

  protected override async preview() {
    if (!(await this.at(await this.anyNetwork()))) return false;
    await this.screen.letCheck();
    const menu = this.screen.button('Select option');
    await expect(menu).toBeEnabled();
    await this.screen.openSheet(menu);
    await this.screen.button('Show post previews').click();
    await expect(this.page.getByText('Previews', { exact: true })).toBeVisible();
    await this.screen.backToForm();
  }

  protected override async lookAtOptions() {
    await this.at('all');
    await this.screen.button('Next').click();
    await expect(this.page.getByText('Scheduling options')).toBeVisible();
    await this.screen.backToForm();
  }

  protected override async breakRule() {
    const network = await this.anyNetwork();
    if (!(await this.at(network))) return false;
    const { text } = this.wishes.forms[network];
    await this.fill(network, `${text}${'x'.repeat(16_100)}`);
    await this.screen.letCheck();
    await expect(this.page.getByText('Errors in this post').filter({ visible: true })).toBeVisible();
    await this.screen.button('Next').click();
    await expect(this.screen.submit).toBeDisabled();
    this.count('held back: a rule is broken');
    await this.screen.backToForm();
    await this.fill(network, text);
  }

  /** What the form for all shows, and that of each chosen network. */
  protected async lookEverywhere() {
    await this.compose();
    const tabs: Tab[] = ['all', ...(await this.screen.chosenNetworks())];
    const forms = [];
    for (const tab of tabs) forms.push({ tab, ...(await this.screen.openTab(tab)) });
    return forms;
  }

  /** Whatever a copy brings is the same for each network. */
  protected async readCopy(post: Parameters<typeof this.ledger.choicesOf>[0]) {
    const { text, link, comment, pictures } = await this.screen.openTab('all');
    const form = { text, link, comment, pictures: pictures.map(nameOfWidth) };
    this.wishes = new Wishes(undefined, this.ledger.choicesOf(post));
    this.wishes.change('all', form);
  }

  /** What the device keeps, with the names of its pictures. */
  protected async readDraft() {
    await this.screen.letSave();
    const stored = await this.page.evaluate(() => localStorage.getItem('spacePrefs') ?? '{}');
    return this.ledger.nameMedias(JSON.parse(stored).entities?.[SPACE]?.composeValueV2 ?? '');
  }
}
