import type { Page } from '@playwright/test';
import type { Service } from '../../service/server';
import type { App } from '../journey';
import { drawPicture, type Mark, type Seen } from './Ledger';
import { expect, expectSoon, Screen } from './Screen';
import { StepTaker } from './StepTaker';
import { CHANNELS, FAULTS, NETWORKS, SPACE, STORAGE } from './staging';
import type { Fate, Network, Tab } from './steps';

/** What a member does in the open composer. */
export abstract class Writing extends StepTaker {
  protected readonly page: Page;
  protected readonly screen: Screen;
  /** A picture that still goes up. */
  protected late?: Mark;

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
    await this.expectChannels();
  }
  /** After a start, they come a moment later than the post. */
  protected async expectChannels() {
    await expectSoon(async () => {
      const { socialProfiles = [] } = JSON.parse((await this.readDraft()) || 'null') ?? {};
      const kept = NETWORKS.filter((network) => socialProfiles.includes(CHANNELS[network].id));
      return `${await this.screen.chosenNetworks()}` === `${kept}`;
    }, 'the channels of the draft are there').toBe(true);
  }

  /** Where there is no such tab, at the form for all. Answers whether something can be written there. */
  protected async at(tab: Tab): Promise<boolean> {
    await this.compose();
    return (await this.screen.openTab(tab)).isEditable;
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
    await this.typeOn(toText(this.ledger.write('w').mark));
    if (tab !== 'all') this.count('a network has something of its own');
  }
  private async typeOn(text: string) {
    await this.screen.textField.focus();
    await this.page.keyboard.press('Control+End');
    await this.page.keyboard.type(text);
  }

  protected addLink(tab: Tab) {
    return this.type(tab, (mark) => `https://${mark}.example `);
  }

  /** What the member takes away is no loss. */
  private async takingAway(act: () => Promise<unknown>) {
    const before = await this.readDraft();
    await act();
    this.ledger.letGo(before, await this.readDraft());
  }

  protected async erase(tab: Tab) {
    if (!(await this.at(tab))) return false;
    await this.takingAway(() => this.screen.textField.fill(''));
  }

  /** Gives a network words of its own, and takes them back: then it follows the others again. */
  protected async customise(network: Network) {
    if (!(await this.at('all'))) return false;
    await this.choose(network);
    const { text } = await this.screen.openTab('all');
    await this.screen.openTab(network);
    await this.typeOn('of its own');
    await this.takingAway(() => this.screen.textField.fill(text));
    await this.type('all');
    const { text: followed } = await this.screen.openTab('all');
    await this.screen.openTab(network);
    await expect(this.screen.textField).toHaveValue(followed);
  }

  protected async comment(tab: Tab, toText: () => string) {
    if (!(await this.at(tab))) return false;
    if (!(await this.screen.commentField.isVisible())) await this.at('all');
    await this.takingAway(() => this.screen.commentField.fill(toText()));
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
    await (await chooser).setFiles(drawPicture(picture.mark));
    await this.screen.expectNoSheet();
    if (fate === 'isRefused') await this.screen.button('Retry').click();
    if (fate === 'isLate') this.late = picture;
    else await this.expectInDraft(picture);
  }

  protected expectInDraft({ mark }: Mark) {
    return expectSoon(() => this.readDraft()).toContain(mark);
  }

  protected async removePicture(tab: Tab) {
    if (!(await this.at(tab))) return false;
    const options = this.screen.button('Media options');
    if (!(await options.isVisible())) return false;
    await this.takingAway(async () => {
      await this.screen.openSheet(options);
      await this.screen.button('Delete').click();
      await this.screen.expectNoSheet();
    });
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
    if (!(await this.at(await this.anyNetwork()))) return false;
    const before = await this.screen.textField.inputValue();
    await this.screen.textField.fill(`${before}${'x'.repeat(16_100)}`);
    await this.screen.letCheck();
    await expect(this.page.getByText('Errors in this post').filter({ visible: true })).toBeVisible();
    await this.screen.button('Next').click();
    await expect(this.screen.submit).toBeDisabled();
    this.count('held back: a rule is broken');
    await this.screen.backToForm();
    await this.screen.textField.fill(before);
  }

  /** What the form for all shows, and that of each chosen network. */
  protected async lookEverywhere() {
    await this.compose();
    const tabs: Tab[] = ['all', ...(await this.screen.chosenNetworks())];
    const forms = [];
    for (const tab of tabs) forms.push({ tab, ...(await this.screen.openTab(tab)) });
    return forms;
  }

  /** What each chosen channel will publish, read from its own tab. */
  protected async lookAtChannels() {
    const seen: Seen[] = [];
    for (const network of await this.screen.chosenNetworks()) {
      let form = await this.screen.openTab(network);
      if (!form.text.trim()) {
        await this.type(network);
        form = await this.screen.openTab(network);
      }
      seen.push(this.ledger.see(CHANNELS[network].id, form));
    }
    return seen;
  }

  /** What the device keeps, with the names of its pictures. */
  protected async readDraft() {
    await this.screen.letSave();
    const stored = await this.page.evaluate(() => localStorage.getItem('spacePrefs') ?? '{}');
    return this.ledger.nameMedias(JSON.parse(stored).entities?.[SPACE]?.composeValueV2 ?? '');
  }
}
