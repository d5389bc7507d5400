import Storage from '@react-native-async-storage/async-storage';
import type { ComposeFormValue } from '@/shared/records/composeValue';
import { mediasActions } from '@/store/publish/medias/actions';
import { normalizeMedias } from '@/store/publish/medias/mediasUtils';
import { addMedia } from '../../service/families/media';
import { type Seen, toTime } from '../composing/Ledger';
import { StepTaker } from '../composing/StepTaker';
import { CHANNELS, CREATE, FAULTS, HELD, LONG_MS, NETWORKS, SPACE, STORED_POST } from '../composing/staging';
import type { Fate, Network, Tab, Way } from '../composing/steps';
import { answer, around } from './around';
import { type OpenComposer, startComposer } from './composer';
import type { Live } from './live';

const MAIL = 'aiko@hoshino.example';
/** After this the app has asked for previews. */
const REST_MS = 3_500;
const SAVING_MS = 400;

const mapValues = <From, To>(record: Record<string, From>, map: (value: From) => To) =>
  Object.fromEntries(Object.entries(record).map(([key, value]) => [key, map(value)]));

/** Composes at random as `Composing` does, but writes straight into the form: hundreds of steps in a few seconds. */
export class FormComposing extends StepTaker {
  private composer!: OpenComposer;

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
    const { control } = this.live;
    const { weather } = control;
    control.weather = undefined;
    await work();
    control.weather = weather;
  }

  /** Lets everything come to its end, and answers what is not where it belongs. */
  async findFaults() {
    this.live.control.release();
    await this.wait();
    await this.leave();
    // Whatever the service has meanwhile is no draft any more.
    await this.compose();
    await this.leave();
    return this.ledger.findFaults(await this.keptDraft());
  }
  end() {
    return this.composer.end();
  }

  private pass(milliseconds: number) {
    return this.composer.does(() => {}, milliseconds);
  }

  /** Answers whether something can be written. */
  private async compose() {
    if (around.alert) await this.composer.does(() => answer('Edit post'));
    if (around.isLeft) await this.composer.close();
    if (!this.composer.page) await this.composer.open();
    const { submitting, isOpening } = this.composer.page!;
    return !submitting && !isOpening;
  }
  private get form() {
    return this.composer.page!.form;
  }
  private get chosen() {
    const ids = this.form.get('socialProfiles');
    return NETWORKS.filter((network) => ids.includes(CHANNELS[network].id));
  }
  private fieldOf(tab: Tab) {
    return tab === 'all' || !this.chosen.includes(tab)
      ? ('composeFormGlobal' as const)
      : (`composeFormSn.${tab}` as const);
  }

  /** What the member takes away is no loss. */
  private async change(tab: Tab, toChange: (form: ComposeFormValue) => ComposeFormValue) {
    if (!(await this.compose())) return false;
    const before = await this.keptDraft();
    const field = this.fieldOf(tab);
    const { all: allBefore, ...ownBefore } = this.contents();
    await this.composer.does(() => {
      const shown = this.form.get(field);
      this.form.merge(field, shown, { ...shown, ...toChange(shown) });
    }, SAVING_MS);
    this.ledger.letGo(before, await this.keptDraft());
    if (field !== 'composeFormGlobal') return true;
    const { all, ...own } = this.contents();
    const follow = (content: string[]) =>
      content.map((part, index) => (part === allBefore[index] ? all[index] : part));
    expect(own).toEqual(mapValues(ownBefore, follow));
    return true;
  }
  /** Text, link, comment and pictures of each form. */
  private contents() {
    const { composeFormGlobal, composeFormSn } = this.form.value;
    return mapValues({ ...composeFormSn, all: composeFormGlobal }, ({ text, link, fComment, medias }) => [
      text ?? '',
      link ?? '',
      fComment?.text ?? '',
      `${medias ?? []}`,
    ]);
  }
  protected async type(tab: Tab) {
    if (!(await this.compose())) return false;
    await this.choose(tab);
    return this.change(tab, ({ text = '' }) => ({ text: `${text}${this.ledger.write('w').mark} ` }));
  }
  protected erase(tab: Tab) {
    return this.change(tab, () => ({ text: '' }));
  }
  protected comment(tab: Tab, toText: () => string) {
    return this.change(tab, () => ({ fComment: { text: toText() } }));
  }
  protected addLink(tab: Tab) {
    return this.change(tab, () => ({ link: `https://${this.ledger.write('w').mark}.example` }));
  }
  protected removeLink(tab: Tab) {
    return this.change(tab, () => ({ link: null }));
  }
  protected async customise(network: Network) {
    if (!(await this.compose())) return false;
    await this.choose(network);
    const { text } = this.form.get('composeFormGlobal');
    await this.change(network, () => ({ text: `${text} of its own` }));
    await this.change(network, () => ({ text }));
    await this.type('all');
    expect(this.form.get(`composeFormSn.${network}`).text).toBe(this.form.get('composeFormGlobal').text);
    return true;
  }
  /** Whoever has words for a network wants them published there. */
  private async choose(tab: Tab) {
    if (tab !== 'all' && !this.chosen.includes(tab)) await this.toggle(tab);
  }
  protected toggle(network: Network) {
    return this.tick(CHANNELS[network].id);
  }
  private async tick(channelId: string) {
    if (!(await this.compose())) return false;
    const ids = this.form.get('socialProfiles');
    const changed = ids.includes(channelId) ? ids.filter((id) => id !== channelId) : [...ids, channelId];
    await this.composer.does(() => this.form.set('socialProfiles', changed), SAVING_MS);
    return true;
  }
  protected async addPicture(tab: Tab, fate: Fate) {
    if (fate !== 'arrives' || !(await this.compose())) return false;
    const { mark } = this.ledger.write('p');
    const media = addMedia(this.live.world, {
      spaceId: SPACE,
      name: `${mark}.svg`,
      contentType: 'image/svg+xml',
      url: 'https://picture.example',
    });
    this.composer.member.store.dispatch(mediasActions.addMany(normalizeMedias([media as never])));
    return this.change(tab, ({ medias = [] }) => ({ medias: [...medias, media.id] }));
  }
  protected removePicture(tab: Tab) {
    return this.change(tab, ({ medias = [] }) => ({ medias: medias.slice(1) }));
  }

  protected async edit(isKept: boolean) {
    if ((await this.leave()) === false) return false;
    const textOf = () => this.live.world.posts.get(STORED_POST)!.content.text;
    const before = textOf();
    await this.composer.open({ mode: 'postId', param: STORED_POST });
    if (this.composer.page?.postId !== STORED_POST) return this.holdBack('the post cannot be read');
    const after = `${before} ${this.ledger.write('e', true).mark}`;
    await this.composer.does(() => {
      const shown = this.form.get('composeFormSn.instagram');
      this.form.merge('composeFormSn.instagram', shown, { ...shown, text: after });
    }, REST_MS);
    if (isKept) await this.composer.does(this.composer.page!.onSubmit);
    for (let patience = 0; patience < 50 && isKept && !around.isLeft; patience++) await this.pass(200);
    expect(around.isLeft).toBe(isKept);
    await this.leave();
    expect(textOf()).toBe(isKept ? after : before);
    return true;
  }

  /** While an unsent post takes its place, a copy has no draft either. */
  protected async copy() {
    if ((await this.leave()) === false) return false;
    const unsent = await this.keptDraft();
    await this.composer.open({ mode: 'duplicatePost', param: STORED_POST });
    // What is there instead is the unsent post, or an empty one.
    if (!this.form.get('socialProfiles').includes('ch_instagram')) {
      return this.holdBack('the post cannot be read');
    }
    const copied = this.ledger.write('d');
    await this.composer.does(() => {
      const shown = this.form.get('composeFormGlobal');
      this.form.merge('composeFormGlobal', shown, { ...shown, text: copied.mark });
    }, SAVING_MS);
    copied.isGone = !!around.onLeave;
    await this.leave();
    if (copied.isGone) {
      expect(await this.keptDraft()).toBe(unsent);
      return true;
    }
    // The copy is the draft now. Its channel takes nothing without a picture.
    await this.compose();
    return this.tick('ch_instagram');
  }

  private async lookAtChannels() {
    const seen: Seen[] = [];
    for (const network of this.chosen) {
      if (!this.form.get(`composeFormSn.${network}`).text?.trim()) await this.type(network);
      const { text = '', link, fComment, medias = [] } = this.form.get(`composeFormSn.${network}`);
      seen.push({
        channelId: CHANNELS[network].id,
        text,
        link: link ?? null,
        comment: (network !== 'twitter' && fComment?.text) || '',
        pictures: this.ledger.namesOf(medias),
      });
    }
    return seen;
  }

  protected async send(fate: Fate, way: Way) {
    if (!(await this.compose())) return this.holdBack('on its way');
    for (const network of NETWORKS) if (this.chosen.length < 2) await this.choose(network);
    const posts = await this.lookAtChannels();
    const draft = await this.keptDraft();
    const scheduled = new Date(Date.now() + 3_600_000).toISOString();
    const scheduler =
      way === 'planned'
        ? { type: 'SCHEDULED' as const, scheduled, additionalTimes: [] }
        : { type: 'NOW' as const };
    await this.composer.does(() => {
      this.form.set('schedulerExtras', { scheduler });
      this.form.set('draft', way === 'draft');
    }, REST_MS);
    const { postPreviews, violations, onSubmit } = this.composer.page!;
    if (postPreviews.length === 0 || violations?.length) return this.holdBack('a rule is broken');
    const fault = FAULTS[fate];
    if (fault) this.live.control.fault({ request: CREATE, times: 1, ...fault });
    if (fate === 'isUnknown') this.live.control.fault({ request: HELD, status: 503 });
    const submission = this.ledger.submit({
      posts,
      way,
      time: way === 'planned' ? toTime(scheduled) : 'now',
      draft,
    });
    const { control } = this.live;
    const { length } = control.requests(CREATE);
    await this.composer.does(() => {
      onSubmit();
      onSubmit();
    });
    const isHeld = () => fate === 'isLate' && control.requests(CREATE).length > length;
    const end = await this.hear(isHeld, () => {
      submission.isAnother = true;
    });
    // A fault that nothing has met must not befall the next post. What was late comes now.
    this.live.control.release(end === 'late' ? HELD : undefined);
    submission.isKnown = end !== 'refused';
    this.count(`${end} (${way})`);
    return true;
  }

  private async hear(isHeld: () => boolean, onAnother: () => void): Promise<'sent' | 'refused' | 'late'> {
    for (let patience = 0; patience < 200; patience++) {
      if (around.isLeft) return 'sent';
      if (around.alert) {
        const isKnown = around.alert.title === 'Already sent';
        if (isKnown) {
          this.count('another version, after a word');
          onAnother();
        }
        await this.composer.does(() => answer(isKnown ? 'Send as well' : 'Edit post'));
        if (!isKnown) return 'refused';
      }
      if (isHeld()) return 'late';
      await this.pass(200);
    }
    throw new Error('The member never hears how it ended');
  }

  protected async leave() {
    const { page } = this.composer;
    if (around.alert) await this.composer.does(() => answer('Edit post'));
    if (page && !around.isLeft && page.submitting) return this.holdBack('on its way');
    if (!around.isLeft && around.onLeave) {
      around.onLeave();
      await this.composer.does(() => answer('Discard'));
    }
    await this.composer.close();
    return true;
  }

  protected async reload() {
    await this.composer.end();
    await this.start();
    return true;
  }

  protected async visitOtherSpace() {
    const { member, does } = this.composer;
    await this.inFairWeather(async () => {
      for (const spaceId of ['space_tokyo', SPACE]) await does(() => void member.enter(spaceId), SAVING_MS);
    });
    return true;
  }

  protected async wait() {
    await this.pass(LONG_MS);
    return true;
  }

  /** What the device keeps, with the names of its pictures. */
  private async keptDraft() {
    const stored = (await Storage.getItem('spacePrefs')) ?? '{}';
    return this.ledger.nameMedias(JSON.parse(stored).entities?.[SPACE]?.composeValueV2 ?? '');
  }
}
