import { type Locator, type Page, expect as patientExpect } from '@playwright/test';
import type { Service } from '../../service/server';
import type { App } from '../journey';
import { type Fate, kindOf, type Network, type Step, type Tab, type Way } from './steps';

const MAIL = 'aiko@hoshino.example';
const SPACE = 'space_world';
const CREATE = 'POST /v1/spaces/*/publish_posts';
const HELD = 'POST /v1/spaces/*/publish_posts_query';
const STORAGE = 'POST /storage';
const STORED_POST = 'post_first_flush';
const PIXEL = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);
/** Longer than the app waits for the answer to a post. */
const LONG_MS = 130_000;
/** After this the app has asked for previews. */
const REST_MS = 3_200;
/** After this the device has kept what was written. */
const SAVING_MS = 400;
const MESSAGE_MS = 8_000;
const MOVEMENT_MS = 1_000;
const PRESS_MS = 5_000;
/** Whoever taps twice within less means one tap. */
const NEXT_TAP_MS = 300;

const expect = patientExpect.configure({ timeout: 30_000 });
/** Looks again soon: over hundreds of steps the usual pauses add up. */
const expectSoon = <Found>(look: () => Found | Promise<Found>, message?: string) =>
  expect.poll(look, { message, intervals: [50] });

const FAULTS: Record<Fate, object | undefined> = {
  arrives: undefined,
  isOffline: undefined,
  isRefused: { status: 422, body: { title: 'Not today' } },
  isLost: { drop: true },
  isCut: { status: 504, isCarriedOut: true },
  isLate: { wait: true, isCarriedOut: true },
  isUnknown: { status: 504, isCarriedOut: true },
};

const CHANNELS: Record<Network, { id: string; row: string; name: string }> = {
  facebook: { id: 'ch_facebook_bristol', row: 'Hoshino Tea Bristol', name: 'Facebook' },
  linkedin: { id: 'ch_linkedin', row: 'Hoshino Tea Co.', name: 'LinkedIn' },
  twitter: { id: 'ch_x_help', row: 'Hoshino Tea Help', name: 'X' },
  threads: { id: 'ch_threads', row: 'Threads', name: 'Threads' },
};
const NETWORKS = Object.keys(CHANNELS) as Network[];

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

/** What one channel will publish, as the member last saw it. */
interface Seen {
  channelId: string;
  text: string;
  link: string | null;
  comment: string;
  pictures: number;
}

interface Submission {
  posts: Seen[];
  way: Way;
  /** Known: each of these posts has to be there. Else it may be, and never twice. */
  isKnown: boolean;
  /** The member was told of an earlier version, and wanted this one too. */
  isAnother?: boolean;
}

/** A member who writes posts, and keeps count of every word and of what each channel was to publish. */
export class Composing {
  private readonly page: Page;
  private readonly submissions: Submission[] = [];
  /** Words and pictures, each unlike any other. */
  private readonly marks: { mark: string; isGone?: boolean }[] = [];
  private readonly old: Set<string>;
  /** Conversations to which a notification can lead. */
  private readonly elsewhere: { spaceId: string; entityId: string }[];
  private isUploading = false;

  constructor(
    private readonly app: App,
    private readonly service: Service,
    /** How often each kind of step and outcome occurred. */
    private readonly counts: Record<string, number>,
  ) {
    this.page = app.page;
    this.elsewhere = ['space_tokyo', SPACE].map((spaceId) => ({
      spaceId,
      entityId: service.control.arrive({ spaceId, type: 'fb_pm', name: 'Robin', text: 'Hello!' }),
    }));
    this.old = new Set(service.world.posts.where(() => true).map(({ id }) => id));
  }

  async start() {
    await this.app.openAs(MAIL, `/${SPACE}/dashboard/publish`);
    await patientExpect(this.button('Create post')).toBeVisible({ timeout: 30_000 });
    await this.compose();
  }

  async take(step: Step) {
    const isPossible = (await this.walk(step)) !== false;
    if (isPossible) this.count(kindOf(step));
  }

  /** Lets everything come to its end, and fails unless each post and each word is where it belongs. */
  async settle() {
    this.service.control.release();
    await this.wait();
    await this.leave();
    await this.compose();
    await this.leave();
    await expectSoon(() => this.findFaults()).toEqual([]);
  }

  private walk(step: Step): Promise<unknown> {
    switch (step.do) {
      case 'type':
        return this.type(step.tab);
      case 'erase':
        return this.erase(step.tab);
      case 'comment':
        return this.comment(step.tab);
      case 'link':
        return this.type(step.tab, (mark) => `https://${mark}.example `);
      case 'removeLink':
        return this.removeLink(step.tab);
      case 'toggle':
        return this.toggle(step.network);
      case 'picture':
        return this.addPicture(step.tab, step.fate);
      case 'removePicture':
        return this.removePicture(step.tab);
      case 'preview':
        return this.preview();
      case 'options':
        return this.lookAtOptions();
      case 'breakRule':
        return this.breakRule();
      case 'edit':
        return this.edit(step.isKept);
      case 'copy':
        return this.copy();
      case 'send':
        return this.send(step.fate, step.way);
      case 'leave':
        return this.leave();
      case 'reload':
        return this.reload();
      case 'background':
        return this.goToBackground();
      case 'otherSpace':
        return this.visitOtherSpace();
      case 'wait':
        return this.wait();
    }
  }

  private shown(locator: Locator) {
    return locator.filter({ visible: true }).last();
  }
  private button(name: string | RegExp) {
    return this.shown(this.page.getByRole('button', { name, exact: typeof name === 'string' }));
  }
  private get field() {
    return this.shown(this.page.getByPlaceholder("What's on your mind?"));
  }
  private get commentField() {
    return this.shown(this.page.getByPlaceholder('Enter first comment'));
  }
  private count(what: string) {
    this.counts[what] = (this.counts[what] ?? 0) + 1;
  }
  private holdBack(reason: string) {
    this.count(`held back: ${reason}`);
    return false;
  }

  /** By the button of the planner. */
  private async compose() {
    await this.readAlerts();
    if (!(await this.dashboard.isVisible())) return;
    await this.dashboard.click();
    await this.button('Create post').click();
    await expect(this.field).toBeVisible();
  }

  private tabOf(tab: Tab) {
    const name = tab === 'all' ? 'Global' : CHANNELS[tab].name;
    return this.page.getByRole('tab', { name, exact: true });
  }

  /** Where there is no such tab, at the form for all. Answers whether something can be written there. */
  private async at(tab: Tab): Promise<boolean> {
    await this.compose();
    const opener = this.tabOf(tab);
    if ((await opener.count()) === 0) return this.at('all');
    await opener.click();
    await expect(opener).toHaveAttribute('aria-selected', 'true');
    await expect(this.field).toBeVisible();
    return this.field.isEditable();
  }
  private async chosenNetworks() {
    const counts = await Promise.all(NETWORKS.map((network) => this.tabOf(network).count()));
    return NETWORKS.filter((_network, index) => counts[index]! > 0);
  }

  /** One for which the post is, chosen now if there was none. */
  private async anyNetwork() {
    await this.compose();
    if ((await this.chosenNetworks()).length === 0) await this.toggle('facebook');
    return (await this.chosenNetworks())[0] ?? 'all';
  }

  /** At the end of what stands there. */
  private async type(tab: Tab, toText = (mark: string) => `${mark} `) {
    if (!(await this.at(tab))) return false;
    const mark = this.mark('w');
    await this.field.focus();
    await this.page.keyboard.press('Control+End');
    await this.page.keyboard.type(toText(mark));
    if (tab !== 'all') this.count('a network has something of its own');
  }

  private mark(kind: string, isGone = false) {
    const mark = `${kind}${this.marks.length}x`;
    this.marks.push({ mark, isGone });
    return mark;
  }

  /** What the member takes away is no loss. */
  private async takingAway(act: () => Promise<unknown>) {
    const before = await this.readDraft();
    await act();
    const after = await this.readDraft();
    for (const one of this.marks) one.isGone ||= before.includes(one.mark) && !after.includes(one.mark);
  }

  private async erase(tab: Tab) {
    if (!(await this.at(tab))) return false;
    await this.takingAway(() => this.field.fill(''));
  }

  private async comment(tab: Tab) {
    if (!(await this.at(tab))) return false;
    if ((await this.commentField.count()) === 0) await this.at('all');
    await this.takingAway(() => this.commentField.fill(this.mark('c')));
  }

  private async removeLink(tab: Tab) {
    if (!(await this.at(tab))) return false;
    const remove = this.button('Remove link');
    if ((await remove.count()) === 0) return false;
    await remove.click();
    await expect(remove).toHaveCount(0);
  }

  private async toggle(network: Network) {
    if (!(await this.at('all'))) return false;
    await this.tick(CHANNELS[network].row);
  }

  private async tick(row: string) {
    await this.openSheet(this.button('Choose profiles'));
    await this.page.getByRole('checkbox').filter({ hasText: row }).first().click();
    await this.page.keyboard.press('Escape');
    await this.expectNoSheet();
  }

  private async addPicture(tab: Tab, fate: Fate) {
    if (!(await this.at(tab))) return false;
    const add = this.button('Add media');
    if ((await add.count()) === 0) return false;
    await this.openSheet(add);
    const upload = this.button('Image upload');
    if (await upload.isDisabled()) {
      await this.page.keyboard.press('Escape');
      await this.expectNoSheet();
      return false;
    }
    const fault = FAULTS[fate];
    if (fault) this.service.control.fault({ request: STORAGE, times: 1, ...fault });
    const mark = this.mark('p', fate !== 'arrives');
    const chooser = this.page.waitForEvent('filechooser');
    await upload.click();
    await (await chooser).setFiles({ name: `${mark}.png`, mimeType: 'image/png', buffer: PIXEL });
    await this.expectNoSheet();
    if (fate === 'arrives') await expectSoon(() => this.readDraft()).toContain(mark);
    if (fate === 'isLate') this.isUploading = true;
  }

  private async removePicture(tab: Tab) {
    if (!(await this.at(tab))) return false;
    const options = this.button('Media options');
    if ((await options.count()) === 0) return false;
    await this.takingAway(async () => {
      await this.openSheet(options);
      await this.button('Delete').click();
      await this.expectNoSheet();
    });
  }

  private async preview() {
    if (!(await this.at(await this.anyNetwork()))) return false;
    await this.rest();
    const menu = this.button('Select option');
    await expect(menu).toBeEnabled();
    await this.openSheet(menu);
    await this.button('Show post previews').click();
    await expect(this.page.getByText('Previews', { exact: true })).toBeVisible();
    await this.back();
  }

  private async lookAtOptions() {
    await this.at('all');
    await this.button('Next').click();
    await expect(this.page.getByText('Scheduling options')).toBeVisible();
    await this.back();
  }

  private async breakRule() {
    if (!(await this.at(await this.anyNetwork()))) return false;
    const before = await this.field.inputValue();
    await this.field.fill(`${before}${'x'.repeat(16_100)}`);
    await this.rest();
    await expect(this.page.getByText('Errors in this post').filter({ visible: true })).toBeVisible();
    await this.button('Next').click();
    await expect(this.submit).toBeDisabled();
    this.count('held back: a rule is broken');
    await this.back();
    await this.field.fill(before);
  }

  private async openStoredPost() {
    if ((await this.leave()) === false && !(await this.dashboard.isVisible())) return false;
    await this.notify({ spaceId: SPACE, entityId: STORED_POST, entityType: 'publishPost' });
    await expect(this.button('Edit')).toBeVisible();
    return true;
  }
  private async backHome() {
    await this.button('To navigate to previous screen').click();
    await expect(this.dashboard).toBeVisible();
  }

  /** A stored post: it has no draft, so the member saves their words or lets them go. */
  private async edit(isKept: boolean) {
    if (!(await this.openStoredPost())) return false;
    const textOf = () => this.service.world.posts.get(STORED_POST)!.content.text;
    const before = textOf();
    await this.button('Edit').click();
    await expect(this.field).toHaveValue(before);
    await expect(this.field).toBeEditable();
    // Looked for right here, not at the end.
    const after = `${before} ${this.mark('e', true)}`;
    await this.field.fill(after);
    if (isKept) {
      await this.rest();
      await this.button('Next').click();
      await this.pressSubmit();
    } else {
      await this.letGo();
    }
    await expect(this.button('Edit')).toBeVisible();
    expect(textOf()).toBe(isKept ? after : before);
    this.count(isKept ? 'changed a stored post' : 'let go');
    await this.backHome();
  }

  private async letGo() {
    await this.button('Close').click();
    await this.alert.getByRole('button', { name: 'Discard' }).click();
  }

  /** While an unsent post takes its place, a copy has no draft either. */
  private async copy() {
    if (!(await this.openStoredPost())) return false;
    const unsent = await this.readDraft();
    await this.openSheet(this.button('Select option'));
    await this.button('Duplicate post').click();
    await this.expectNoSheet();
    await expect(this.field).not.toHaveValue('');
    await this.field.fill(this.mark('d'));
    await this.button('Close').click();
    if (await this.alert.isVisible()) {
      await this.alert.getByRole('button', { name: 'Discard' }).click();
      this.marks.at(-1)!.isGone = true;
      expect(await this.readDraft()).toBe(unsent);
    }
    await expect(this.button('Edit')).toBeVisible();
    await this.backHome();
    if (this.marks.at(-1)!.isGone) return;
    // The copy is the draft now. Its channel takes nothing without a picture.
    await this.compose();
    await this.tick('Instagram');
  }

  private async back() {
    await this.button('To navigate to previous screen').click();
    await expect(this.field).toBeVisible();
  }
  /** By a double tap, as happens in a hurry. */
  private async pressSubmit() {
    await this.page.clock.runFor(NEXT_TAP_MS);
    await expect(this.submit).toBeEnabled();
    await this.submit.dblclick();
  }
  private get submit() {
    return this.button(/^(Send now|Schedule|Save)$/);
  }

  /** What each chosen channel will publish, read from its own tab. */
  private async lookAtChannels() {
    const seen: Seen[] = [];
    for (const network of await this.chosenNetworks()) {
      await this.at(network);
      const link = this.page.locator('input[readonly]').filter({ visible: true });
      const hasLink = (await this.button('Remove link').count()) > 0;
      const pictures = this.page.getByRole('button', { name: 'Media options' }).filter({ visible: true });
      seen.push({
        channelId: CHANNELS[network].id,
        text: await this.field.inputValue(),
        link: hasLink ? await link.first().inputValue() : null,
        comment: (await this.commentField.count()) > 0 ? await this.commentField.inputValue() : '',
        pictures: await pictures.count(),
      });
    }
    return seen;
  }

  private async send(fate: Fate, way: Way) {
    if (!(await this.at('all'))) return this.holdBack('on its way');
    if ((await this.page.getByRole('tab').filter({ visible: true }).count()) < 2)
      await this.toggle('facebook');
    for (const network of NETWORKS) {
      if ((await this.at(network)) && !(await this.field.inputValue()).trim()) await this.type(network);
    }
    const posts = await this.lookAtChannels();
    const draft = await this.readDraft();
    await this.button('Next').click();
    await this.choose(way);
    await this.rest();
    if (this.isUploading) {
      await expect(this.submit).toBeDisabled();
      await this.back();
      return this.holdBack('a picture still goes up');
    }
    const fault = FAULTS[fate];
    if (fault) this.service.control.fault({ request: CREATE, times: 1, ...fault });
    if (fate === 'isOffline') await this.page.context().setOffline(true);
    if (fate === 'isUnknown') this.service.control.fault({ request: HELD, status: 503 });
    const submission: Submission = { posts, way, isKnown: false };
    this.submissions.push(submission);
    await this.pressSubmit();
    const end = await this.hear(fate);
    if (fate === 'isOffline') await this.page.context().setOffline(false);
    this.service.control.release(HELD);
    submission.isKnown = end !== 'refused';
    if (end === 'refused') {
      this.count('refused, and still there');
      await this.back();
    } else {
      const sent = JSON.stringify(posts);
      // What no chosen channel was to show has been let go. Of pictures it is known how many there were.
      for (const one of this.marks) {
        one.isGone ||= draft.includes(one.mark) && !sent.includes(one.mark);
      }
    }
    if (end === 'late') await this.back();
    if (end === 'sent') {
      this.count({ now: 'published', planned: 'planned', draft: 'saved as a draft' }[way]);
      if (fate === 'isCut') this.count('known to be out, although the answer was lost');
    }
  }

  private async choose(way: Way) {
    await this.page.getByRole('radio', { name: way === 'planned' ? 'Custom time' : 'Immediately' }).click();
    const draft = this.page.getByRole('checkbox', { name: 'Save as draft' });
    if ((await draft.isChecked()) !== (way === 'draft')) await draft.click();
  }

  private get alert() {
    return this.page.getByRole('alertdialog');
  }
  private get dashboard() {
    return this.page.getByRole('tab', { name: 'Publish' }).filter({ visible: true });
  }

  /** How it ends, for the member. */
  private async hear(fate: Fate): Promise<'sent' | 'refused' | 'late'> {
    const { control } = this.service;
    for (let patience = 0; patience < 200; patience++) {
      if (await this.dashboard.isVisible()) return 'sent';
      if (await this.alert.isVisible()) {
        const isKnown = (await this.alert.getAttribute('aria-label')) === 'Already sent';
        if (isKnown) {
          this.count('another version, after a word');
          this.submissions.at(-1)!.isAnother = true;
        }
        await this.alert.getByRole('button', { name: isKnown ? 'Send now' : 'Edit post' }).click();
        if (!isKnown) return 'refused';
      }
      if (fate === 'isLate' && control.waiting > 0) return 'late';
      await this.page.clock.runFor(200);
    }
    throw new Error('The member never hears how it ended');
  }

  private async readAlerts() {
    if (await this.alert.isVisible()) await this.alert.getByRole('button').last().click();
  }

  private async openSheet(opener: Locator) {
    await this.readMessages();
    await opener.click({ timeout: PRESS_MS });
    await expect(this.page.getByRole('dialog')).toBeVisible();
    await this.page.clock.runFor(MOVEMENT_MS);
  }
  private async expectNoSheet() {
    await this.page.clock.runFor(MOVEMENT_MS);
    await expect(this.page.getByRole('dialog')).toHaveCount(0);
  }
  /** Messages of the app lie over whatever opens at the bottom of the screen. */
  private async readMessages() {
    const message = this.page.locator('[data-testid="surface"][aria-live="polite"]');
    await expectSoon(async () => {
      if ((await message.count()) > 0) await this.page.clock.fastForward(MESSAGE_MS);
      return message.count();
    }).toBe(0);
  }
  private async rest() {
    await this.page.clock.runFor(REST_MS);
    // The answer with the previews.
    await this.page.waitForTimeout(100);
  }

  private async leave() {
    if (await this.dashboard.isVisible()) return false;
    const close = this.button('Close');
    if (await close.isDisabled()) return this.holdBack('on its way');
    await close.click();
    await expect(this.dashboard).toBeVisible();
  }

  private async goToBackground() {
    await this.page.evaluate(() => {
      Object.defineProperty(document, 'visibilityState', { value: 'hidden', configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    });
  }

  /** The system has ended the app behind them. */
  private async reload() {
    await this.page.reload();
    await expect(this.dashboard.or(this.field)).toBeVisible({ timeout: 30_000 });
    this.isUploading = false;
  }

  private async notify(notification: { spaceId: string; entityId: string; entityType: string }) {
    await this.page.evaluate(
      (detail) => dispatchEvent(new CustomEvent('tallowmere:push-opened', { detail })),
      notification,
    );
    await expect(this.page).toHaveURL(new RegExp(`${notification.entityId}$`));
  }

  /** By notifications, which lead away from whatever is open. */
  private async visitOtherSpace() {
    for (const place of this.elsewhere) await this.notify({ ...place, entityType: 'conversation' });
    await this.backHome();
  }

  /** Longer than the app waits for an answer: from then on the member may send again. */
  private async wait() {
    this.service.control.release(STORAGE);
    this.isUploading = false;
    this.service.clock.advance(LONG_MS);
    await this.page.clock.fastForward(LONG_MS);
    await this.page.clock.runFor(MOVEMENT_MS);
    await this.readAlerts();
  }

  private nameMedias(text: string) {
    return this.service.world.medias.reduce(
      (named, { id, name }) => named.replaceAll(`"${id}"`, `"${name}"`),
      text,
    );
  }

  /** What the device keeps, with the names of its pictures. */
  private async readDraft() {
    await this.page.clock.runFor(SAVING_MS);
    const stored = await this.page.evaluate(() => localStorage.getItem('spacePrefs') ?? '{}');
    return this.nameMedias(JSON.parse(stored).entities?.[SPACE]?.composeValueV2 ?? '');
  }

  private arrived() {
    return this.service.world.posts
      .where(({ createdBy }) => createdBy === 'aiko')
      .filter(({ id }) => !this.old.has(id));
  }

  private async findFaults() {
    const faults: string[] = [];
    const draft = await this.readDraft();
    const arrived = this.arrived();
    const toSeen = ({ channelId, content }: (typeof arrived)[number]): Seen => ({
      channelId,
      text: content.text,
      link: (content.link as string | undefined) ?? null,
      comment: (content as { fComment?: { text?: string } }).fComment?.text ?? '',
      pictures: content.medias?.length ?? 0,
    });
    const toText = (seen: Seen) => JSON.stringify(seen);
    const posts = arrived.map((post) => toText(toSeen(post)));
    const others = this.submissions.flatMap(({ isAnother, posts }) => (isAnother ? posts : [])).map(toText);
    for (const { posts: wanted, isKnown } of this.submissions) {
      for (const one of wanted.map(toText)) {
        const times = posts.filter((post) => post === one).length;
        const most = 1 + others.filter((other) => other === one).length;
        if (times > most || (isKnown && times === 0)) faults.push(`${one} is there ${times} times`);
      }
    }
    const wanted = new Set(this.submissions.flatMap((submission) => submission.posts.map(toText)));
    for (const post of posts) if (!wanted.has(post)) faults.push(`${post} is as nobody saw it`);
    const published = this.nameMedias(JSON.stringify(arrived));
    for (const { mark, isGone } of this.marks) {
      if (!isGone && !draft.includes(mark) && !published.includes(mark)) faults.push(`${mark} is lost`);
    }
    return faults;
  }
}
