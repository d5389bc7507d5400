/*
 * Takes random steps in the composer by calling its form, upload queues and leave prompt directly,
 * and keeps beside them a model of what the member wants. A writing step asks `compose` for a
 * usable page, notes the wish, writes the same into the form and compares the two. `send` hands
 * the wishes to the ledger as a submission, presses, and lets `hear` answer the alerts until the
 * outcome is clear. `uploads`, `plans` and `isOverdue` carry state between steps, and `beginAnew`
 * resets them once a post is out. `start` must run before the steps, and `findFaults` before
 * `end`, since both need the open composer.
 */
import Storage from '@react-native-async-storage/async-storage';
import { NEVER, Subject } from 'rxjs';
import type { ComposeFormValue } from '@/shared/records/composeValue';
import type { MediaEntity } from '@/shared/records/media';
import { moveMedia, removeMedia, toMediaKeys } from '@/ui/publish/compose/media/mediaOrder';
import { fromDateAndTime } from '@/ui/shared/datetime/pointInTime';
import { mediaUploadQueues } from '@/ui/shared/mediaUpload/MediaUploadQueue';
import { addMedia } from '../../service/families/media';
import { type Submission, toTime } from '../composing/Ledger';
import { StepTaker } from '../composing/StepTaker';
import {
  AGREEMENTS,
  CHANNELS,
  CREATE,
  FAULTS,
  HELD,
  LONG_MS,
  NETWORKS,
  SPACE,
  STORED_POST,
} from '../composing/staging';
import type { Choice, Fate, Network, Tab, Way } from '../composing/steps';
import { type Form, Wishes, withoutLastWord } from '../composing/Wishes';
import { answer, around } from './around';
import { type OpenComposer, startComposer } from './composer';
import type { Live } from './live';

const MAIL = 'aiko@hoshino.example';
/** After this the app has asked for previews. */
const REST_MS = 3_500;
/**
 * Passes after a change to the form, before the form is compared with the wishes. Steps that need
 * previews wait `REST_MS` instead.
 */
const SAVING_MS = 400;

/**
 * The keys under which `forms` builds its result, so they have to match the tabs that the wishes
 * know.
 */
const TABS: Tab[] = ['all', ...NETWORKS];

/**
 * The two places in the form where a tab's words live: the shared one for `all`, and one for each
 * network. `change` picks between them.
 */
type FormField = 'composeFormGlobal' | `composeFormSn.${Network}`;

/** Composes at random as `Composing` does, but writes straight into the form: hundreds of steps in a few seconds. */
export class FormComposing extends StepTaker {
  /**
   * Set by `start`, and replaced by each `reload`. A step that held on to the old one across a
   * reload would talk to an app that has ended.
   */
  private composer!: OpenComposer;
  /** What is not up yet, by its place in the post. */
  private readonly uploads = new Map<
    string,
    { name: string; answer: Subject<MediaEntity>; isFailed: boolean }
  >();
  /** How the post was to go out last. */
  private plans: Pick<Submission, 'way' | 'time'> = { way: 'now', time: 'now' };
  /**
   * The planned time is already past by the clock of the service, so the app owes the member a
   * question before it publishes. `hear` clears this when the question comes; `send` fails if it
   * is still set afterwards.
   */
  private isOverdue = false;

  constructor(
    private readonly live: Live,
    counts: Record<string, number>,
  ) {
    super(live, counts);
  }

  async start() {
    await this.inFairWeather(async () => {
      this.composer = await startComposer(this.live, MAIL, SPACE);
    });
  }
  /** Without the pages of a space, nobody asks again for its lists. */
  private async inFairWeather(work: () => Promise<unknown>) {
    // The weather is put aside for the length of the work and then put back, so that the lists of
    // the space load without faults.
    const { control } = this.live;
    const { weather } = control;
    control.weather = undefined;
    await work();
    control.weather = weather;
  }

  /** Lets everything come to its end, and answers what is not where it belongs. */
  async findFaults() {
    // The order matters. Held answers are let go first and uploads get their end, then the page is
    // left and the app restarted, so that what is compared at last comes from the storage of the
    // device and not from memory.
    this.live.control.release();
    await this.wait();
    await this.leave();
    await this.reload();
    // Whatever the service has meanwhile is no draft any more.
    await this.compose();
    await this.leave();
    return this.ledger.findFaults(await this.keptDraft());
  }
  async end() {
    // The upload queues belong to an imported object, not to the composer, so they have to be
    // ended on their own or they would last into the next run.
    await this.composer.end();
    mediaUploadQueues.endAll();
  }

  private pass(milliseconds: number) {
    return this.composer.does(() => {}, milliseconds);
  }

  /** Answers whether something can be written. */
  private async compose() {
    // An open alert is answered before anything else, then a page that is already left is closed,
    // and a new one opened if there is none. While the page is opening or submitting the answer is
    // false, and the calling step gives up without having noted a wish.
    if (around.alert) await this.composer.does(() => answer('Edit post'));
    if (around.isLeft) await this.composer.close();
    if (!this.composer.page) {
      await this.composer.open();
      // What the service has meanwhile is no draft any more.
      if (this.sent === `${this.wishes}` && JSON.stringify(this.forms) === `${new Wishes()}`)
        this.beginAnew();
      // A page that is still opening has not filled its form yet, so there is nothing to compare.
      if (!this.composer.page!.isOpening) this.expectWishes();
    }
    const { submitting, isOpening } = this.composer.page!;
    return !submitting && !isOpening;
  }
  private get form() {
    return this.composer.page!.form;
  }
  private get chosen() {
    // The result follows the order of `NETWORKS`, not the order of ticking, so the posts of a
    // submission come in that order too.
    const ids = this.form.get('socialProfiles');
    return NETWORKS.filter((network) => ids.includes(CHANNELS[network].id));
  }
  /** Where a network is not chosen, it has no tab. */
  private tabOf(tab: Tab): Tab {
    return tab === 'all' || !this.chosen.includes(tab) ? 'all' : tab;
  }

  private async change(tab: Tab, fields: Partial<Form>, write: (field: FormField) => void) {
    // The wish is noted before the form is touched, and the two are compared after the time for
    // saving. `write` must bring the form to exactly the given fields, or the comparison fails
    // here, close to the step that caused it.
    this.wish(() => this.wishes.change(tab, fields));
    await this.composer.does(() => {
      this.form.enterField();
      write(tab === 'all' ? 'composeFormGlobal' : `composeFormSn.${tab}`);
      this.form.leaveField();
    }, SAVING_MS);
    this.expectWishes();
    return true;
  }
  private merge(field: FormField, fields: ComposeFormValue) {
    // Hands over what the form shows now as the base and the same with the new fields on top, so
    // that the two differ in nothing but those fields.
    const shown = this.form.get(field);
    this.form.merge(field, shown, { ...shown, ...fields });
  }
  private expectWishes() {
    expect(this.forms).toEqual(this.wishes.forms);
  }
  /** As the composer has them. */
  private get forms() {
    // Brings the form into the shape of the wishes. What is absent gets the value that the wishes
    // use: no link becomes null, no comment an empty text, no media an empty list.
    const { composeFormGlobal, composeFormSn } = this.form.value;
    const forms = TABS.map((tab) => {
      const {
        text = '',
        link,
        fComment,
        medias = [],
      } = tab === 'all' ? composeFormGlobal : composeFormSn[tab]!;
      // A media that is still going up stands in the form by its place, which `uploads` can name.
      // One that has arrived is no longer there, and the ledger names it.
      const pictures = medias.map((id) => this.uploads.get(id)?.name ?? this.ledger.namesOf([id])[0]);
      return [tab, { text, link: link ?? null, comment: fComment?.text ?? '', pictures }];
    });
    return Object.fromEntries(forms) as Wishes['forms'];
  }

  /** Letter by letter, behind what is kept of the text. */
  private write(tab: Tab, kept: string, added: string) {
    // First shortens the text one letter at a time down to `kept`, then adds the new letters one
    // at a time. From "ab cd", with "ab " kept and "x " added, the form gets "ab c", "ab ", "ab x"
    // and "ab x ". If the text is no longer than `kept`, the first loop does nothing; `kept`
    // should be a beginning of the text for the letters to run on smoothly.
    const { text: before } = this.wishes.forms[tab];
    return this.change(tab, { text: `${kept}${added}` }, (field) => {
      for (let end = before.length - 1; end >= kept.length; end--)
        this.merge(field, { text: before.slice(0, end) });
      for (let end = 1; end <= added.length; end++)
        this.merge(field, { text: `${kept}${added.slice(0, end)}` });
    });
  }
  protected async type(tab: Tab) {
    // The network is chosen before its text is read, because words on a tab that is not chosen
    // could not be typed there.
    if (!(await this.compose())) return false;
    await this.choose(tab);
    return this.write(tab, this.wishes.forms[tab].text, `${this.ledger.write('w').mark} `);
  }
  protected async correct(tab: Tab) {
    if (!(await this.compose())) return false;
    // Unlike `type`, this chooses no network: without a tab of its own, the correction falls on
    // the shared text.
    const at = this.tabOf(tab);
    return this.write(at, withoutLastWord(this.wishes.forms[at].text), `${this.ledger.write('w').mark} `);
  }
  protected async erase(tab: Tab) {
    return (await this.compose()) && this.write(this.tabOf(tab), '', '');
  }
  protected async shorten(network: Network) {
    if (!(await this.compose())) return false;
    await this.choose(network);
    // Nothing is kept, so the tab is emptied first and then gets the shared text without its last
    // word, as a text of its own.
    return this.write(network, '', withoutLastWord(this.wishes.forms.all.text));
  }
  protected async comment(tab: Tab, toText: () => string) {
    if (!(await this.compose())) return false;
    // The text is made only now, after `compose` has agreed. Made earlier, a word would stand in
    // the ledger that no form ever got.
    const comment = toText();
    return this.change(this.tabOf(tab), { comment }, (field) =>
      this.merge(field, { fComment: { text: comment } }),
    );
  }
  private async setLink(tab: Tab, toLink: () => string | null) {
    if (!(await this.compose())) return false;
    // As with comments, the link is made after `compose` has agreed, so that the ledger learns of
    // no word for a step that is not taken.
    const link = toLink();
    return this.change(this.tabOf(tab), { link }, (field) => this.merge(field, { link }));
  }
  protected addLink(tab: Tab) {
    return this.setLink(tab, () => `https://${this.ledger.write('w').mark}.example`);
  }
  protected removeLink(tab: Tab) {
    return this.setLink(tab, () => null);
  }
  protected async customise(network: Network) {
    if (!(await this.compose())) return false;
    await this.choose(network);
    const { text } = this.wishes.forms.all;
    // The network's text is changed and then changed back, so it ends up equal to the shared one
    // although it has been touched. Typing into the shared text afterwards shows, through the
    // comparison in `change`, whether the two are then treated as the wishes expect.
    await this.write(network, text, ' of its own');
    await this.write(network, text, '');
    return this.type('all');
  }
  protected async decide(choice: Choice) {
    if (!(await this.compose())) return false;
    // The wishes flip the choice and tell its new state, and the form is set to match. Extras are
    // spread before one field is replaced, so that the other settings in them stay.
    const isOn = this.wishes.choose(choice);
    const { form } = this;
    const set: Record<Choice, () => void> = {
      approval: () =>
        form.set(
          'approval',
          isOn ? { type: 'USERS', users: ['emma'], suppressNotification: false } : { type: 'NONE' },
        ),
      onlyMe: () => form.set('visibility', { visibleToAll: !isOn, userOrGroupIds: isOn ? [] : null }),
      tag: () => form.set('tags', isOn ? ['tag_spring'] : []),
      noComments: () => form.set('linkedInExtras', { ...form.get('linkedInExtras'), disableComments: isOn }),
      fewReplies: () =>
        form.set('twitterExtras', {
          ...form.get('twitterExtras'),
          replySettings: isOn ? 'following' : 'everyone',
        }),
    };
    await this.composer.does(set[choice], SAVING_MS);
    return true;
  }
  /** Whoever has words for a network wants them published there. */
  private async choose(tab: Tab) {
    // `toggle` also takes a channel away, so it must not be called for one that is already chosen.
    if (tab !== 'all' && !this.chosen.includes(tab)) await this.toggle(tab);
  }
  protected toggle(network: Network) {
    return this.tick(CHANNELS[network].id);
  }
  private async tick(channelId: string) {
    if (!(await this.compose())) return false;
    const ids = this.form.get('socialProfiles');
    // Takes the channel out if it is there and otherwise puts it at the end.
    const changed = ids.includes(channelId) ? ids.filter((id) => id !== channelId) : [...ids, channelId];
    await this.composer.does(() => this.form.set('socialProfiles', changed), SAVING_MS);
    return true;
  }

  /** What becomes of each file is up to the run. */
  private queueOf(tab: Tab) {
    // There is one queue for each record and tab. An upload gets a subject as its answer and so
    // stays open until `endUpload` speaks, and its entry in `uploads` lets the steps find it by
    // its place. A retry that uploads again puts a fresh entry there, no longer marked as failed.
    return mediaUploadQueues.of(`${this.composer.page!.recordId}/${tab === 'all' ? 'global' : tab}`, () => ({
      upload: (item) => {
        const answer = new Subject<MediaEntity>();
        const { fileName: name } = (item.data as { asset: { fileName: string } }).asset;
        this.uploads.set(item.place, { name, answer, isFailed: false });
        return answer;
      },
      startSession: () => ({ isCurrent: () => true, ended$: NEVER }),
      drop: () => {},
      report: () => {},
    }));
  }
  protected async addPicture(tab: Tab, fate: Fate) {
    if (!(await this.compose())) return false;
    const at = this.tabOf(tab);
    const name = `${this.ledger.write('p').mark}.svg`;
    const queue = this.queueOf(at);
    // The queue itself puts the picture into the form, so the write only adds the file. The
    // comparison in `change` therefore already checks that a picture shows while it is still going
    // up.
    await this.change(at, { pictures: [...this.wishes.forms[at].pictures, name] }, () =>
      queue.add({ asset: { fileName: name, uri: name, type: 'image/svg+xml' }, mediaType: 'photo' }, SPACE),
    );
    // Read after the file was added, when it is the last item. `isLate` leaves it running,
    // `arrives` ends it well, `isRefused` fails once and succeeds on the retry, and `isLost` fails
    // and stays missing.
    const { place } = queue.items.at(-1)!;
    if (fate === 'isLate') return true;
    if (fate !== 'arrives') await this.endUpload(place, false);
    if (fate === 'isRefused') await this.composer.does(() => queue.retry(queue.items.at(-1)!, SPACE));
    if (fate !== 'isLost') await this.endUpload(place, true);
    this.expectWishes();
    return true;
  }
  private endUpload(place: string, isUp: boolean) {
    const upload = this.uploads.get(place)!;
    return this.composer.does(() => {
      // A failed upload stays in `uploads` with its mark, so its picture still counts as missing.
      // One that succeeds is taken out before its answer is given, because from then on its name
      // comes from the ledger.
      if (!isUp) {
        upload.isFailed = true;
        upload.answer.error(new Error('offline'));
        return;
      }
      const { name } = upload;
      const file = { spaceId: SPACE, name, contentType: 'image/svg+xml', url: 'https://picture.example' };
      this.uploads.delete(place);
      upload.answer.next(addMedia(this.live.world, file) as never);
    }, SAVING_MS);
  }
  /** The last one first. */
  private async endUploads() {
    // Copied into a list before the loop, since `endUpload` deletes from the map. Failed uploads
    // are left out: their subject has ended and would pass nothing on.
    const running = [...this.uploads].filter(([, { isFailed }]) => !isFailed);
    for (const [place] of running.reverse()) await this.endUpload(place, true);
  }
  private get missing() {
    return [...this.uploads.values()].map(({ name }) => name);
  }
  /** Nothing can be done with a picture that is not up. */
  private shownPictures(tab: Tab) {
    return this.wishes.forms[tab].pictures.filter((name) => !this.missing.includes(name));
  }
  private async arrange(tab: Tab, pictures: string[], toMedias: (ids: string[], keys: string[]) => string[]) {
    return this.change(tab, { pictures }, (field) => {
      const { medias = [] } = this.form.get(field);
      // Keys are made for the pictures that are up, while `toMedias` gets the ids of the missing
      // ones as well, so that these are not dropped from the post. The first key thus belongs to
      // the first name in `shownPictures`.
      const shown = toMediaKeys(medias.filter((id) => !this.uploads.has(id)));
      this.merge(field, { medias: toMedias(medias, shown) });
    });
  }
  protected async removePicture(tab: Tab) {
    if (!(await this.compose())) return false;
    const at = this.tabOf(tab);
    const [first] = this.shownPictures(at);
    if (!first) return false;
    const left = this.wishes.forms[at].pictures.filter((name) => name !== first);
    return this.arrange(at, left, (ids, [key]) => removeMedia(ids, key!));
  }
  /** The second one becomes the cover. */
  protected async drag(tab: Tab) {
    if (!(await this.compose())) return false;
    const at = this.tabOf(tab);
    const [, second] = this.shownPictures(at);
    if (!second) return false;
    // The missing pictures keep their order behind the new cover. With a, x and b, where x is
    // still going up, b is the second one shown, and the wish becomes b, a, x.
    const others = this.wishes.forms[at].pictures.filter((name) => name !== second);
    return this.arrange(at, [second, ...others], (ids, [first = '', dragged = '', ...rest]) =>
      moveMedia(ids, dragged, [dragged, first, ...rest]),
    );
  }

  protected async edit(isKept: boolean) {
    // The draft has to be left first, because the stored post opens in the same composer. If a
    // post is on its way, the step is not taken.
    if ((await this.leave()) === false) return false;
    const textOf = () => this.live.world.posts.get(STORED_POST)!.content.text;
    const before = textOf();
    await this.composer.open({ mode: 'postId', param: STORED_POST });
    if (this.composer.page?.postId !== STORED_POST) return this.missPost();
    const after = `${before} ${this.ledger.write('e', true).mark}`;
    await this.composer.does(() => {
      const shown = this.form.get('composeFormSn.instagram');
      // The longer wait comes before the reload, so that the change can reach the device. The
      // reopened page must then show it, although the service has not been told yet.
      this.form.merge('composeFormSn.instagram', shown, { ...shown, text: after });
    }, REST_MS);
    await this.reload();
    await this.composer.open({ mode: 'postId', param: STORED_POST });
    if (this.composer.page?.postId !== STORED_POST) return this.missPost();
    expect(this.form.get('composeFormSn.instagram').text).toBe(after);
    await this.pass(REST_MS);
    if (isKept) await this.composer.does(this.composer.page!.onSubmit);
    // Gives a kept edit up to 50 times 200 ms, ten seconds, to close the page. One that is not
    // kept skips the loop, and `leave` discards it, after which the service must still hold the
    // old text.
    for (let patience = 0; patience < 50 && isKept && !around.isLeft; patience++) await this.pass(200);
    expect(around.isLeft).toBe(isKept);
    await this.leave();
    expect(textOf()).toBe(isKept ? after : before);
    return true;
  }

  /** What is there instead is the unsent post, or an empty one when the service has that by now. */
  private async missPost() {
    await this.leave();
    return this.holdBack('the post cannot be read');
  }

  /** While an unsent post takes the place of the draft, a copy waits beside its post until it is let go. */
  protected async copy() {
    if ((await this.leave()) === false) return false;
    // Remembered so that the end of the step can prove that the copy left the unsent post
    // untouched.
    const unsent = await this.keptDraft();
    await this.composer.open({ mode: 'duplicatePost', param: STORED_POST });
    if (!this.form.get('socialProfiles').includes('ch_instagram')) return this.missPost();
    const copied = this.ledger.write('d');
    await this.composer.does(() => {
      const shown = this.form.get('composeFormGlobal');
      this.form.merge('composeFormGlobal', shown, { ...shown, text: copied.mark });
    }, SAVING_MS);
    // A prompt on leaving tells that this copy is not the draft. It must then survive a restart of
    // the app, and be discarded without a change to the unsent post.
    copied.isGone = !!around.onLeave;
    if (copied.isGone) {
      await this.reload();
      await this.composer.open({ mode: 'duplicatePost', param: STORED_POST });
      if (!this.form.get('socialProfiles').includes('ch_instagram')) return this.missPost();
      expect(this.form.get('composeFormGlobal').text).toBe(copied.mark);
    }
    await this.leave();
    if (copied.isGone) {
      expect(await this.keptDraft()).toBe(unsent);
      return true;
    }
    // The copy is the draft now, with all that it brings. Its channel takes nothing without a picture.
    await this.composer.open();
    // The wishes are taken from the form itself, as the copy brings text, pictures and settings
    // that no step has noted. The tick that follows takes the channel out, because it was found
    // among the chosen ones above.
    this.wishes = new Wishes(this.forms, this.ledger.choicesOf(this.live.world.posts.get(STORED_POST)!));
    return this.tick('ch_instagram');
  }

  protected async send(fate: Fate, way: Way) {
    if (!(await this.compose())) return this.holdBack('on its way');
    // The number chosen is read anew for each network, so ticking stops as soon as there are two.
    // Networks without words then get some, since a blank text would break the post.
    for (const network of NETWORKS) if (this.chosen.length < 2) await this.choose(network);
    for (const network of this.chosen) {
      if (!this.wishes.of(network).text.trim()) await this.type(network);
    }
    await this.fitPictures(this.chosen);
    if (way !== 'again') await this.plan(way);
    else await this.pass(REST_MS);
    const { postPreviews, violations, onSubmit, uploadCount } = this.composer.page!;
    // Nothing is armed or noted in the ledger until the page could really send. A fault set before
    // these checks would wait for some later post.
    if (uploadCount > 0) return this.holdBack('a picture still goes up');
    if (postPreviews.length === 0 || violations?.length) return this.holdBack('a rule is broken');
    const fault = FAULTS[fate];
    if (fault) this.live.control.fault({ request: CREATE, times: 1, ...fault });
    if (fate === 'isUnknown') this.live.control.fault({ request: HELD, status: 503 });
    // What should arrive is fixed before the press, from the wishes and not from the form, so that
    // a fault of the form cannot hide itself.
    const posts = this.chosen.map((network) => this.ledger.want(this.wishes, network));
    const submission = this.ledger.submit({ posts, ...this.plans, draft: `${this.wishes}` });
    const { control } = this.live;
    // Counted before the press, so that `isHeld` can tell this request from earlier ones.
    const { length } = control.requests(CREATE);
    // Pressed twice within one step, as by a quick double tap; the ledger still knows a single
    // submission.
    await this.composer.does(() => {
      onSubmit();
      onSubmit();
    });
    const isHeld = () => fate === 'isLate' && control.requests(CREATE).length > length;
    // Worked out before `hear`, which clears `isOverdue` when the question comes. A post that
    // needs approval does not go out at once, so no question is due for it.
    const needsNoWord = !this.isOverdue || posts[0]!.choices.includes('approval');
    const end = await this.hear(submission, isHeld);
    // A fault that nothing has met must not befall the next post. What was late comes now.
    this.live.control.release(end === 'late' ? HELD : undefined);
    // Only a refusal tells the member that nothing is settled as sent; a late answer leaves the
    // post known but not done. `sent` remembers the wishes in each case, so that a later step can
    // tell whether they have changed since.
    submission.isKnown = end !== 'refused';
    if (!needsNoWord && this.isOverdue) throw new Error('The post goes out at once, without a word');
    submission.isDone = end === 'sent';
    this.sent = `${this.wishes}`;
    this.count(`${end} (${submission.way})`);
    if (end === 'sent') this.beginAnew();
    return true;
  }
  private async plan(way: Exclude<Way, 'again'>) {
    // By the clock of the phone, as it shows the time.
    const soon = new Date(Date.now() + 3_600_000);
    const date = new Date(soon.getFullYear(), soon.getMonth(), soon.getDate());
    const scheduled = fromDateAndTime({ date, time: { hours: soon.getHours(), minutes: soon.getMinutes() } });
    const isPlanned = way === 'planned';
    this.isOverdue = isPlanned && Date.parse(scheduled) < this.live.service.clock.now();
    this.plans = { way, time: isPlanned ? toTime(soon.toISOString()) : 'now' };
    await this.composer.does(() => {
      const scheduler = isPlanned
        ? { type: 'SCHEDULED' as const, scheduled, additionalTimes: [] }
        : { type: 'NOW' as const };
      this.form.set('schedulerExtras', { scheduler });
      this.form.set('draft', way === 'draft');
    }, REST_MS);
  }
  protected override beginAnew() {
    // Old uploads would otherwise count as missing pictures of the next post, and an old plan
    // would be expected for it.
    super.beginAnew();
    this.uploads.clear();
    this.plans = { way: 'now', time: 'now' };
    this.isOverdue = false;
  }

  private async hear(submission: Submission, isHeld: () => boolean): Promise<'sent' | 'refused' | 'late'> {
    // Looks up to 200 times, 200 ms apart, about forty seconds. Each round first sees whether the
    // page is left, then answers an alert, and then asks whether the request is held. An alert
    // without an agreement in `AGREEMENTS` is answered with a return to the post and ends as
    // refused.
    for (let patience = 0; patience < 200; patience++) {
      if (around.isLeft) return 'sent';
      const title = around.alert?.title;
      if (title === 'Already sent') {
        this.count('another version, after a word');
        // The ledger is told before the alert is answered, because agreeing may send the post at
        // once.
        this.ledger.expectChange(submission);
        submission.isAnother = true;
      } else if (title === 'Media are missing') {
        this.count('without a picture, after a word');
        for (const post of submission.posts) {
          // The member agrees to go without the missing pictures, so they are no longer expected
          // in the posts.
          post.pictures = post.pictures.filter((name) => !this.missing.includes(name));
        }
      } else if (title === 'Publish post') {
        this.count('at once, after a word');
        this.isOverdue = false;
      }
      if (title) {
        const agreement = AGREEMENTS[title];
        await this.composer.does(() => answer(agreement ?? 'Edit post'));
        if (!agreement) return 'refused';
      }
      if (isHeld()) return 'late';
      await this.pass(200);
    }
    throw new Error('The member never hears how it ended');
  }

  protected async leave() {
    const { page } = this.composer;
    // An alert is put away first, since it would stand before the question about leaving. A page
    // that is submitting is not left, and the caller learns that the step was held back.
    if (around.alert) await this.composer.does(() => answer('Edit post'));
    if (page && !around.isLeft && page.submitting) return this.holdBack('on its way');
    if (!around.isLeft && around.onLeave) {
      around.onLeave();
      await this.composer.does(() => answer('Discard'));
    }
    await this.composer.close();
    return true;
  }

  /** The system ends the app: what was going up is lost with it, and the member hears of it. */
  protected async reload() {
    await this.composer.end();
    // An answer on its way reaches nobody any more.
    this.live.control.release(CREATE);
    await this.live.settle();
    mediaUploadQueues.endAll();
    // Losing the missing pictures changes the wishes without any doing of the member. If they were
    // equal to what was sent, they must stay so, or the post would pass for an edited one.
    // `uploads` is cleared only after `missing` has been read from it.
    const before = `${this.wishes}`;
    this.wish(() => this.wishes.dropPictures(this.missing));
    if (this.sent === before) this.sent = `${this.wishes}`;
    this.uploads.clear();
    await this.start();
    return true;
  }

  protected async visitOtherSpace() {
    const { member, does } = this.composer;
    await this.inFairWeather(async () => {
      // Ends in the usual space again, so that the following steps find the draft that they know.
      for (const spaceId of ['space_tokyo', SPACE]) await does(() => void member.enter(spaceId), SAVING_MS);
    });
    return true;
  }

  protected async wait() {
    // Uploads are ended first, so that the long wait also covers what the app does once they are
    // up.
    await this.endUploads();
    await this.pass(LONG_MS);
    return true;
  }

  /** What the device keeps, with the names of its pictures. */
  private async keptDraft() {
    // A device that keeps nothing yet gives an empty text, not an error.
    const stored = (await Storage.getItem('spacePrefs')) ?? '{}';
    return this.ledger.nameMedias(JSON.parse(stored).entities?.[SPACE]?.composeValueV2 ?? '');
  }
}
