import type { Page } from '@playwright/test';
import type { Service } from '../../service/server';
import type { App } from '../journey';
import { drawPicture, type Mark, type Seen } from './Ledger';
import { expect, expectSoon, Screen } from './Screen';
import { StepTaker } from './StepTaker';
import { CHANNELS, CREATE, FAULTS, HELD, LONG_MS, NETWORKS, STORED_POST } from './staging';
import type { Fate, Network, Tab, Way } from './steps';

const MAIL = 'aiko@hoshino.example';
const SPACE = 'space_world';
const STORAGE = 'POST /storage';

/** What has to happen at least once, or the runs have shown nothing. */
export const OUTCOMES = [
  'published',
  'planned',
  'saved as a draft',
  'refused, and still there',
  'known to be out, although the answer was lost',
  'another version, after a word',
  'held back: on its way',
  'held back: a picture still goes up',
  'held back: a rule is broken',
  'a network has something of its own',
  'changed a stored post',
  'let go',
];

/** A member who writes posts, and keeps count of every word and of what each channel was to publish. */
export class Composing extends StepTaker {
  private readonly page: Page;
  private readonly screen: Screen;
  /** Conversations to which a notification can lead. */
  private readonly elsewhere: { spaceId: string; entityId: string }[];
  /** A picture that still goes up. */
  private late?: Mark;

  constructor(
    private readonly app: App,
    private readonly service: Service,
    counts: Record<string, number>,
  ) {
    super(service, counts);
    this.page = app.page;
    this.screen = new Screen(app.page);
    this.elsewhere = ['space_tokyo', SPACE].map((spaceId) => ({
      spaceId,
      entityId: service.control.arrive({ spaceId, type: 'fb_pm', name: 'Robin', text: 'Hello!' }),
    }));
  }

  async start() {
    // Movements would take most of the time, and change nothing in what is written.
    await this.page.emulateMedia({ reducedMotion: 'reduce' });
    await this.app.openAs(MAIL, `/${SPACE}/dashboard/publish`);
    await expect(this.screen.button('Create post')).toBeVisible({ timeout: 30_000 });
    await this.compose();
  }

  /** Lets everything come to its end, and fails unless each post and each word is where it belongs. */
  async settle() {
    this.service.control.release();
    await this.wait();
    await this.leave();
    const shown = await this.lookEverywhere();
    await this.reload();
    expect(await this.lookEverywhere(), 'the draft, after the app was closed').toEqual(shown);
    await this.leave();
    await expectSoon(async () => this.ledger.findFaults(await this.readDraft())).toEqual([]);
  }

  /** By the button of the planner, if the composer is not open. */
  private async compose() {
    const { hasAlert, form } = await this.screen.look();
    if (hasAlert) await this.screen.alert.getByRole('button').last().click();
    if (form || !(await this.screen.dashboard.isVisible())) return;
    await this.screen.dashboard.click();
    await this.screen.readMessages();
    await this.screen.button('Create post').click();
    await expect(this.screen.textField).toBeVisible();
    // "Next" stands where this button stood: a tap at once would be the second half of a double tap.
    await this.screen.rest();
    await this.expectChannels();
  }
  /** After a start, they come a moment later than the post. */
  private async expectChannels() {
    await expectSoon(async () => {
      const { socialProfiles = [] } = JSON.parse((await this.readDraft()) || 'null') ?? {};
      const kept = NETWORKS.filter((network) => socialProfiles.includes(CHANNELS[network].id));
      return `${await this.screen.chosenNetworks()}` === `${kept}`;
    }, 'the channels of the draft are there').toBe(true);
  }

  /** Where there is no such tab, at the form for all. Answers whether something can be written there. */
  private async at(tab: Tab): Promise<boolean> {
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
  private async choose(tab: Tab) {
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

  private expectInDraft({ mark }: Mark) {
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

  private async openStoredPost() {
    if ((await this.leave()) === false && !(await this.screen.dashboard.isVisible())) return false;
    await this.notify({ spaceId: SPACE, entityId: STORED_POST, entityType: 'publishPost' });
    await expect(this.screen.button('Edit')).toBeVisible();
    return true;
  }
  private async backHome() {
    await this.screen.goBack();
    await expect(this.screen.dashboard).toBeVisible();
  }

  /** A stored post: it has no draft, so the member saves their words or lets them go. */
  protected async edit(isKept: boolean) {
    if (!(await this.openStoredPost())) return false;
    const textOf = () => this.service.world.posts.get(STORED_POST)!.content.text;
    const before = textOf();
    await this.screen.button('Edit').click();
    await expect(this.screen.textField).toHaveValue(before);
    await expect(this.screen.textField).toBeEditable();
    // Looked for right here, not at the end.
    const after = `${before} ${this.ledger.write('e', true).mark}`;
    await this.screen.textField.fill(after);
    if (isKept) {
      await this.screen.letCheck();
      await this.screen.button('Next').click();
      await this.screen.pressSubmit();
    } else {
      await this.screen.button('Close').click();
      await this.discard();
    }
    await expect(this.screen.button('Edit')).toBeVisible();
    expect(textOf()).toBe(isKept ? after : before);
    this.count(isKept ? 'changed a stored post' : 'let go');
    await this.backHome();
  }
  private discard() {
    return this.screen.alert.getByRole('button', { name: 'Discard' }).click();
  }

  /** While an unsent post takes its place, a copy has no draft either. */
  protected async copy() {
    if (!(await this.openStoredPost())) return false;
    const unsent = await this.readDraft();
    await this.screen.openSheet(this.screen.button('Select option'));
    await this.screen.button('Duplicate post').click();
    await this.screen.expectNoSheet();
    await expect(this.screen.textField).not.toHaveValue('');
    const copied = this.ledger.write('d');
    await this.screen.textField.fill(copied.mark);
    await this.screen.button('Close').click();
    if (await this.screen.alert.isVisible()) {
      await this.discard();
      copied.isGone = true;
      expect(await this.readDraft()).toBe(unsent);
    }
    await expect(this.screen.button('Edit')).toBeVisible();
    await this.backHome();
    if (copied.isGone) return;
    // The copy is the draft now. Its channel takes nothing without a picture.
    await this.compose();
    await this.screen.tick('Instagram');
  }

  /** What the form for all shows, and that of each chosen network. */
  private async lookEverywhere() {
    await this.compose();
    const tabs: Tab[] = ['all', ...(await this.screen.chosenNetworks())];
    const forms = [];
    for (const tab of tabs) forms.push({ tab, ...(await this.screen.openTab(tab)) });
    return forms;
  }

  /** What each chosen channel will publish, read from its own tab. */
  private async lookAtChannels() {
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

  protected async send(fate: Fate, way: Way) {
    if (!(await this.at('all'))) return this.holdBack('on its way');
    for (const network of NETWORKS) {
      if ((await this.screen.chosenNetworks()).length < 2) await this.choose(network);
    }
    const posts = await this.lookAtChannels();
    const draft = await this.readDraft();
    const time = await this.screen.choose(way);
    await this.screen.letCheck();
    if (this.late) {
      await expect(this.screen.submit).toBeDisabled();
      await this.screen.backToForm();
      return this.holdBack('a picture still goes up');
    }
    const fault = FAULTS[fate];
    if (fault) this.service.control.fault({ request: CREATE, times: 1, ...fault });
    if (fate === 'isOffline') await this.page.context().setOffline(true);
    if (fate === 'isUnknown') this.service.control.fault({ request: HELD, status: 503 });
    const submission = this.ledger.submit({ posts, way, time, draft });
    const { control } = this.service;
    const { length } = control.requests(CREATE);
    await this.screen.pressSubmit();
    const isHeld = () => fate === 'isLate' && control.requests(CREATE).length > length;
    const end = await this.hear(isHeld, () => {
      submission.isAnother = true;
    });
    if (fate === 'isOffline') await this.page.context().setOffline(false);
    // A fault that nothing has met must not befall the next post. What was late comes now.
    control.release(end === 'late' ? HELD : undefined);
    submission.isKnown = end !== 'refused';
    if (end === 'refused') {
      this.count('refused, and still there');
      await this.screen.backToForm();
      return;
    }
    if (end === 'late') {
      await this.screen.backToForm();
      return;
    }
    this.count({ now: 'published', planned: 'planned', draft: 'saved as a draft' }[way]);
    if (fate === 'isCut') this.count('known to be out, although the answer was lost');
  }

  /** How it ends, for the member. */
  private async hear(isHeld: () => boolean, onAnother: () => void): Promise<'sent' | 'refused' | 'late'> {
    const { alert, dashboard } = this.screen;
    for (let patience = 0; patience < 200; patience++) {
      if (await dashboard.isVisible()) return 'sent';
      if (await alert.isVisible()) {
        const isKnown = (await alert.getAttribute('aria-label')) === 'Already sent';
        if (isKnown) {
          this.count('another version, after a word');
          onAnother();
        }
        await alert.getByRole('button', { name: isKnown ? 'Send now' : 'Edit post' }).click();
        if (!isKnown) return 'refused';
      }
      if (isHeld()) return 'late';
      await this.page.clock.fastForward(200);
    }
    throw new Error('The member never hears how it ended');
  }

  protected async leave() {
    if (await this.screen.dashboard.isVisible()) return false;
    const close = this.screen.button('Close');
    if (await close.isDisabled()) return this.holdBack('on its way');
    await close.click();
    await expect(this.screen.dashboard).toBeVisible();
  }

  protected override async goToBackground() {
    await this.page.evaluate(() => {
      Object.defineProperty(document, 'visibilityState', { value: 'hidden', configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    });
  }

  /** The system has ended the app behind them. */
  protected async reload() {
    await this.page.reload();
    await expect(this.screen.dashboard.or(this.screen.textField)).toBeVisible({ timeout: 30_000 });
    if (await this.screen.textField.isVisible()) await this.expectChannels();
    if (this.late) this.late.isGone = true;
    this.late = undefined;
  }

  private async notify(notification: { spaceId: string; entityId: string; entityType: string }) {
    await this.screen.openByPush(notification);
    await expect(this.page).toHaveURL(new RegExp(`${notification.entityId}$`));
  }

  /** By notifications, which lead away from whatever is open. */
  protected async visitOtherSpace() {
    for (const place of this.elsewhere) await this.notify({ ...place, entityType: 'conversation' });
    await this.backHome();
  }

  /** Longer than the app waits for an answer: from then on the member may send again. */
  protected async wait() {
    this.service.control.release(STORAGE);
    if (this.late) await this.expectInDraft(this.late);
    this.late = undefined;
    this.service.clock.advance(LONG_MS);
    await this.page.clock.fastForward(LONG_MS);
    await this.screen.letMove();
    if (await this.screen.alert.isVisible()) await this.screen.alert.getByRole('button').last().click();
  }

  /** What the device keeps, with the names of its pictures. */
  private async readDraft() {
    await this.screen.letSave();
    const stored = await this.page.evaluate(() => localStorage.getItem('spacePrefs') ?? '{}');
    return this.ledger.nameMedias(JSON.parse(stored).entities?.[SPACE]?.composeValueV2 ?? '');
  }
}
