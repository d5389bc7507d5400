import type { Service } from '../../service/server';
import type { App } from '../journey';
import { drawPicture, type Submission } from './Ledger';
import { expect, expectSoon } from './Screen';
import { AGREEMENTS, CREATE, FAULTS, HELD, LONG_MS, NETWORKS, SPACE, STORAGE, STORED_POST } from './staging';
import type { Fate, Way } from './steps';
import { Writing } from './Writing';

const MAIL = 'aiko@hoshino.example';

/** What has to happen at least once, or the runs have shown nothing. */
export const OUTCOMES = [
  'published',
  'planned',
  'saved as a draft',
  'refused, and still there',
  'known to be out, although the answer was lost',
  'another version, after a word',
  'without a picture, after a word',
  'held back: on its way',
  'held back: a picture still goes up',
  'held back: a rule is broken',
  'a network has something of its own',
  'changed a stored post',
  'let go',
];

/** A member who writes posts, and keeps count of every word and of what each channel was to publish. */
export class Composing extends Writing {
  /** Conversations to which a notification can lead. */
  private readonly elsewhere: { spaceId: string; entityId: string }[];
  /** How the post was to go out last. */
  private plans: Pick<Submission, 'way' | 'time'> = { way: 'now', time: 'now' };

  constructor(
    private readonly app: App,
    service: Service,
    counts: Record<string, number>,
  ) {
    super(app, service, counts);
    // Many a phone is wrong, in either direction.
    service.clock.advance([0, 5, -5][(counts.runs ?? 0) % 3]! * 3_600_000);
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
      await this.screen.close();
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
    await this.screen.close();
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
    await this.readCopy(this.service.world.posts.get(STORED_POST)!);
    await this.screen.tick('Instagram');
  }

  protected async send(fate: Fate, way: Way) {
    if (!(await this.at('all'))) return this.holdBack('on its way');
    for (const network of NETWORKS) {
      if ((await this.screen.chosenNetworks()).length < 2) await this.choose(network);
    }
    await this.fitPictures(await this.screen.chosenNetworks());
    const posts = await this.wantForChannels();
    if (way !== 'again') this.plans = { way, time: await this.screen.choose(way) };
    else await this.screen.button('Next').click();
    await this.screen.letCheck();
    if (this.late.length > 0) {
      await expect(this.screen.submit).toBeDisabled();
      await this.screen.backToForm();
      return this.holdBack('a picture still goes up');
    }
    if (await this.page.getByText('Errors in this post').filter({ visible: true }).isVisible()) {
      await this.screen.backToForm();
      return this.holdBack('a rule is broken');
    }
    // What befalls the post must not befall its previews.
    await expect(this.screen.submit).toBeEnabled();
    const fault = FAULTS[fate];
    if (fault) this.service.control.fault({ request: CREATE, times: 1, ...fault });
    if (fate === 'isOffline') await this.page.context().setOffline(true);
    if (fate === 'isUnknown') this.service.control.fault({ request: HELD, status: 503 });
    const submission = this.ledger.submit({ posts, ...this.plans, draft: `${this.wishes}` });
    const { control } = this.service;
    const { length } = control.requests(CREATE);
    await this.screen.pressSubmit();
    const isHeld = () => fate === 'isLate' && control.requests(CREATE).length > length;
    const end = await this.hear(submission, isHeld);
    if (fate === 'isOffline') await this.page.context().setOffline(false);
    // A fault that nothing has met must not befall the next post. What was late comes now.
    control.release(end === 'late' ? HELD : undefined);
    submission.isKnown = end !== 'refused';
    submission.isDone = end === 'sent';
    this.sent = `${this.wishes}`;
    if (end === 'refused') {
      this.count('refused, and still there');
      await this.screen.backToForm();
      return;
    }
    if (end === 'late') {
      await this.screen.backToForm();
      return;
    }
    this.count({ now: 'published', planned: 'planned', draft: 'saved as a draft' }[submission.way]);
    if (fate === 'isCut') this.count('known to be out, although the answer was lost');
    this.beginAnew();
  }
  protected override beginAnew() {
    super.beginAnew();
    this.plans = { way: 'now', time: 'now' };
  }

  /** A link comes from the text, by rules of the app: what the tab shows counts. */
  private async wantForChannels() {
    const posts = [];
    for (const network of await this.screen.chosenNetworks()) {
      if (!this.wishes.of(network).text.trim()) await this.type(network);
      const { link } = await this.screen.openTab(network);
      posts.push({ ...this.ledger.want(this.wishes, network), link });
    }
    return posts;
  }

  /** How it ends, for the member. */
  private async hear(submission: Submission, isHeld: () => boolean): Promise<'sent' | 'refused' | 'late'> {
    const { alert, dashboard } = this.screen;
    for (let patience = 0; patience < 200; patience++) {
      if (await dashboard.isVisible()) return 'sent';
      if (await alert.isVisible()) {
        const title = await alert.getAttribute('aria-label');
        if (title === 'Already sent') {
          this.count('another version, after a word');
          this.ledger.expectChange(submission);
          submission.isAnother = true;
        } else if (title === 'Media are missing') {
          this.count('without a picture, after a word');
          this.ledger.leaveOut(submission, this.failed);
        }
        const agreement = AGREEMENTS[title ?? ''];
        await alert.getByRole('button', { name: agreement ?? 'Edit post' }).click();
        if (!agreement) return 'refused';
      }
      if (isHeld()) return 'late';
      await this.page.clock.fastForward(200);
    }
    throw new Error('The member never hears how it ended');
  }

  protected async leave() {
    if (await this.screen.dashboard.isVisible()) return false;
    if (await this.screen.closeButton.isDisabled()) return this.holdBack('on its way');
    await this.screen.close();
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
    // What was going up is lost with the app, and the member hears of it.
    const lost = [...this.late, ...this.failed].map(({ mark }) => drawPicture(mark).name);
    const before = `${this.wishes}`;
    this.wish(() => this.wishes.dropPictures(lost));
    if (this.sent === before) this.sent = `${this.wishes}`;
    this.late = [];
    this.failed = [];
    if (!(await this.screen.textField.isVisible())) return;
    if (`${this.wishes}` !== before) {
      await expect(this.page.getByText(/were still being uploaded when the app was closed/)).toBeVisible();
    }
    await this.meetDraft();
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
    for (const picture of this.late.splice(0)) await this.expectInDraft(picture);
    this.service.clock.advance(LONG_MS);
    await this.page.clock.fastForward(LONG_MS);
    await this.screen.letMove();
    if (await this.screen.alert.isVisible()) await this.screen.alert.getByRole('button').last().click();
  }
}
