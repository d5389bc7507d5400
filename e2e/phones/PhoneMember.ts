import { expect } from '@playwright/test';
import type { Service } from '../../service/server';
import { Member, type Place, PRESSABLE, type Words } from '../member';
import { isScrolling, isWithin } from './finger';
import { SIZE, type Surroundings } from './modules/device';
import type { Picks } from './modules/picker';
import type { Notification } from './modules/push';
import type { Belongings } from './modules/sharing';
import { createDisk, deleteApp } from './modules/storage';
import { type Launch, type Phone, type System, startPhone } from './phone';
import { inputOf, isTextInput } from './textInput';
import { looks, shownChildren, textOf, type View } from './views';

const TOKEN_PLACE = 'com.Tallowmere';
const PATIENCE_MS = 30_000;
const STEP_MS = 15;
const REST_MS = 120;
const POLL_MS = 5;

const fits = (text: string, words: Words) => (typeof words === 'string' ? text === words : words.test(text));

const isText = ({ type }: View) => type === 'RCTText' || type === 'RCTParagraph' || type === 'RCTVirtualText';

const nameOf = (view: View): string =>
  view.props.accessibilityLabel ?? view.props['aria-label'] ?? (isTextInput(view) ? '' : textOf(view));

const roleOf = (view: View): string | undefined => {
  if (isTextInput(view)) return 'textbox';
  if (view.type.includes('ExpoImage') && nameOf(view)) return 'image';
  return view.props.role ?? view.props.accessibilityRole;
};

/** Not so a sheet that has yet to slide in. What a list can be scrolled to counts as seen, as it does in a browser. */
const isOnScreen = (view: View) => {
  let shown = view.family;
  for (let family = view.family.parent; family; family = family.parent) {
    if (isScrolling(family.latest) || shown.latest.type === 'RCTVirtualText') shown = family;
  }
  const [left, top, width, height] = shown.place;
  return left < SIZE.width && top < SIZE.height && left + width > 0 && top + height > 0;
};

/** A member with a phone in their hand. */
export class PhoneMember extends Member {
  /** What the phone keeps between two starts. */
  readonly disk = createDisk();
  readonly surroundings: Surroundings = {
    language: 'en-GB',
    isDark: false,
    isOnline: true,
    isInFront: true,
    androidVersion: 34,
  };
  /** What the phone holds beside the app. */
  readonly belongings: Belongings = {
    apps: ['instagram:', 'com.instagram.android', 'snssdk1180:', 'com.ss.android.ugc.trill'],
    photoAccess: 'granted',
    mayNotify: true,
    photos: [],
    clipboard: '',
  };
  /** Everything that the app wrote to its log. */
  readonly written: string[] = [];
  /** What the system's browser answers when a sign-in opens it. */
  browse: (url: string, back: string) => Promise<{ type: string; url?: string }> = async () => ({
    type: 'cancel',
  });
  /** What the member picks from the photo library; nothing: they close it; an error: it does not open. */
  picks: Picks = [];
  private phone?: Phone;
  private pastFaults: string[] = [];

  constructor(
    readonly system: System,
    private readonly settings: Record<string, string>,
    service: Service,
  ) {
    super(service);
  }

  async open(link?: string) {
    await this.start({ link: link?.startsWith('/') ? `tallowmere:/${link}` : link });
  }

  /** Shows a section of the parts that screens are made of, in the place of the app. */
  async openKit(section: string) {
    this.settings.PAGE = 'kit';
    await this.open();
    await this.tap(section);
  }

  async openAs(mail: string, link?: string) {
    this.haveSession(mail);
    await this.open(link);
  }

  /** The phone holds the session of a member who signed in earlier. */
  haveSession(mail: string) {
    const token = this.service.control.signIn(mail);
    const entry = { service: TOKEN_PLACE, username: 'token', password: token, storage: 'memory' };
    this.disk.secrets.set(TOKEN_PLACE, entry);
    this.disk.values.set('IS_INSTALLED', 'true');
    this.disk.answered.add('notifications');
    this.disk.push.isRegistered = true;
  }

  /** The app starts because the member taps a notification. */
  async openByNotification(data: Record<string, string>) {
    await this.start({ notification: { data } });
  }

  async pass(milliseconds: number) {
    this.service.clock.advance(milliseconds);
    await this.device.pass(milliseconds);
  }

  /** The phone lies in a pocket and sleeps for so long. It sleeps on until somebody takes it out. */
  async layAside(milliseconds: number) {
    if (this.surroundings.isInFront) await this.change({ isInFront: false });
    this.service.clock.advance(milliseconds);
    this.device.sleep(milliseconds);
  }

  async takeOut() {
    this.device.wake();
    await this.settle();
    await this.change({ isInFront: true });
  }

  async restart() {
    await this.start({});
  }

  /** The member deletes the app, installs it again, and opens it. */
  async reinstall() {
    this.close();
    deleteApp(this.disk, this.system === 'ios');
    await this.start({});
  }

  close() {
    this.pastFaults = this.faults;
    this.written.push(...(this.phone?.written.map(({ text }) => text) ?? []));
    this.phone?.end();
    this.phone = undefined;
  }

  /** How many of the app's modules have run since its start. */
  get modulesRun() {
    return this.phone?.modulesRun() ?? 0;
  }

  /** What would grow from day to day if the app let go of nothing. */
  get burden() {
    // In thousands of letters: what an emptied draft leaves goes at the next start.
    const stored = Math.round([...this.disk.values].join().length / 1_000);
    return { timers: this.device.countTimers(), views: this.device.views.all.size, stored };
  }

  /** Crashes, warnings and errors in the log, and calls that no native module here knows. */
  get faults(): string[] {
    if (!this.phone) return this.pastFaults;
    const { crashes, written, unknownCalls } = this.phone;
    return [
      ...this.pastFaults,
      ...crashes.map((crash: any) => `crash: ${crash?.stack ?? crash?.message ?? crash}`),
      ...written
        .filter(({ level }) => /warn|error/.test(level))
        .map(({ level, text }) => `${level}: ${text}`),
      ...[...unknownCalls].map((name) => `unknown native call: ${name}`),
    ];
  }

  async tap(name: Words) {
    const alert = this.device.alert();
    if (alert) {
      const button = alert.buttons.find(({ text }) => fits(text, name));
      if (!button) throw new Error(`The alert "${alert.texts[0]}" has no button "${name}"`);
      button.press();
      await this.settle();
      return;
    }
    await this.touchWhenReady(name, (x, y, part) => this.device.finger.drag(x, y, 0, 0, { part }));
  }

  async placeOf(name: Words) {
    let place = { x: 0, y: 0 };
    await this.touchWhenReady(name, async (x, y) => {
      place = { x, y };
    });
    return place;
  }

  async touch({ x, y }: Place) {
    await this.device.finger.drag(x, y);
  }

  async longPress(name: Words) {
    await this.touchWhenReady(name, (x, y, part) => this.device.finger.drag(x, y, 0, 0, { hold: 700, part }));
  }

  async closeSheet() {
    await this.pass(1_000);
    await this.rest();
    await this.device.finger.drag(SIZE.width / 2, 20, 0, 0);
    await this.rest();
  }

  /** Puts a finger on what bears this name, and moves it so many points to the right and down. */
  async swipe(name: Words, dx: number, dy = 0) {
    await this.touchWhenReady(name, (x, y) => this.device.finger.drag(x, y, dx, dy));
  }

  async type(label: Words, text: string) {
    await this.touchField(label);
    this.device.write(this.find('textbox', label)!, text);
    await this.settle();
  }

  /** Adds to the text of a field, letter by letter, without leaving it. */
  async typeOn(label: Words, more: string) {
    for (const letter of more) {
      const field = await this.waitFor(() => this.find('textbox', label), `a field "${label}"`);
      this.device.write(field, inputOf(field).text + letter);
      await this.settle();
    }
  }

  async touchField(label: Words) {
    await this.touchWhenReady(label, (x, y) => this.device.finger.drag(x, y), ['textbox']);
  }

  async expectToSee(words: Words) {
    await this.waitFor(() => this.sees(words), `"${words}"`);
  }

  async expectNotToSee(words: Words) {
    await this.waitFor(() => !this.sees(words), `"${words}" gone`);
  }

  async expectPicture(name: Words) {
    await this.waitFor(() => this.find('image', name), `a picture "${name}"`);
  }

  async expectField(label: Words, text?: string) {
    await this.waitFor(
      () => {
        const field = this.find('textbox', label);
        return field && (text === undefined || inputOf(field).text === text);
      },
      `a field "${label}"${text === undefined ? '' : ` with "${text}"`}`,
    );
  }

  /** The keyboard, which is open, leaves the field, button or text in sight. */
  async expectAboveKeyboard(name: Words) {
    const find = () =>
      this.find('textbox', name) ??
      this.find('button', name) ??
      [...this.shown()].find((view) => isText(view) && fits(textOf(view), name));
    const isInSight = () => {
      const [, top, , height] = find()?.family.place ?? [0, Number.NaN, 0, 0];
      return this.device.keyboardTop() < SIZE.height && top + height <= this.device.keyboardTop();
    };
    await this.waitFor(find, `"${name}"`);
    // What has just come has no place yet.
    await this.rest();
    await this.waitFor(isInSight, `"${name}" above the keyboard`);
  }

  async openTab(position: number) {
    await this.expectTabs(3);
    await this.tap(nameOf(this.tabs()[position]));
  }

  async expectTabs(count: number) {
    await this.waitFor(() => this.tabs().length === count, `${count} tabs`);
  }

  async hideKeyboard() {
    this.device.hideKeyboard();
    await this.rest();
  }

  /** Android opens the app's window anew, as when the size of all texts has changed; or by what the member taps. */
  async reopenWindow(by?: Launch) {
    this.device.reopenWindow(by);
    await this.settle();
  }

  /** Android's back button, at once: before what a tap has opened is there. */
  async goBack({ atOnce = false } = {}) {
    if (!atOnce) await this.rest();
    this.device.pressBack();
    await this.settle();
  }

  /** A notification arrives, or the member taps one that lies in the tray. */
  async receiveNotification(data: Record<string, string>, { isTapped = false } = {}) {
    const event = isTapped ? 'rnfb_messaging_notification_opened' : 'rnfb_messaging_message_received';
    const message: Notification & { messageId: string } = { data, messageId: `m${performance.now()}` };
    this.device.tell(event, message);
    await this.settle();
  }

  /** The system hands the running app a link. */
  async openLink(url: string) {
    this.device.tell('url', { url });
    await this.settle();
  }

  /** The web page that the app shows leads to another address (Android). */
  async leadOn(url: string) {
    const findPage = () => [...this.shown()].find(({ type }) => type === 'RNCWebView');
    this.device.leadOn(await this.waitFor(findPage, 'a web page'), url);
    await this.settle();
  }

  /** The phone turns dark, loses its network, goes to the background... */
  async change(surroundings: Partial<Surroundings>) {
    if (!this.phone) {
      Object.assign(this.surroundings, surroundings);
      return;
    }
    this.phone.setSurroundings(surroundings);
    await this.settle();
    await this.rest();
  }

  /** Addresses that the app handed to the system. */
  get opened() {
    return this.device.opened;
  }

  /** All that can be seen and touched, a line each. */
  describe() {
    if (!this.phone) return `${this.system}: the app does not run`;
    const lines = [...this.shown()].flatMap((view) => {
      const role = roleOf(view);
      if (isTextInput(view)) return [`[${role} ${nameOf(view)}] ${inputOf(view).text}`];
      if (role && role !== 'none') return [`[${role} ${nameOf(view)}]`];
      return isText(view) && textOf(view) ? [textOf(view)] : [];
    });
    return `${this.system} shows:\n  ${lines.join('\n  ')}`;
  }

  /** Every view that can be seen, with its type, place and name: for finding out why a step fails. */
  tree() {
    const lines: string[] = [];
    const add = (views: View[], depth: number) => {
      for (const view of views) {
        const place = view.family.place.map(Math.round).join(' ');
        lines.push(
          `${'  '.repeat(depth)}${view.type} [${place}] ${roleOf(view) ?? ''} ${nameOf(view).slice(0, 40)}`,
        );
        add(shownChildren(view), depth + 1);
      }
    };
    add([...this.device.views.roots.values()], 0);
    return lines.join('\n');
  }

  private get device() {
    if (!this.phone) throw new Error('The app does not run. Open it first.');
    return this.phone;
  }

  private async start(by: Launch) {
    this.close();
    this.phone = await startPhone({
      ...by,
      system: this.system,
      build: process.env.PHONES_BUILD ?? '',
      settings: this.settings,
      disk: this.disk,
      surroundings: this.surroundings,
      belongings: this.belongings,
      time: this.service.clock.now(),
      onRest: (milliseconds) => this.service.clock.advance(milliseconds),
      browse: (url, back) => this.browse(url, back),
      pick: () => this.picks,
    });
  }

  private *shown(views = [...this.device.views.roots.values()]): Generator<View> {
    for (const view of views) {
      yield view;
      yield* this.shown(shownChildren(view));
    }
  }

  private sees(words: Words) {
    const inAlert = this.device.alert()?.texts ?? [];
    if (inAlert.some((text) => fits(text, words))) return true;
    for (const view of this.shown()) {
      if (isText(view) && fits(textOf(view), words) && isOnScreen(view)) return true;
    }
    return false;
  }

  private find(role: string, name: Words) {
    return [...this.shown()].findLast((view) => roleOf(view) === role && fits(nameOf(view), name));
  }

  /** iPhones know no tabs: there they are buttons that say so. */
  private tabs() {
    const all = [...this.shown()];
    const tabs = all.filter((view) => roleOf(view) === 'tab');
    return tabs.length > 0
      ? tabs
      : all.filter((view) => /, tab, \d of \d$|、タブ、\d+個中\d+個目$/.test(nameOf(view)));
  }

  private async settle() {
    await this.phone?.rest(STEP_MS);
  }

  /** Waits until what slides or fades in has arrived: members do not press faster than they see. */
  private async rest() {
    for (let rested = 0; rested < 1_000 && this.device.stillness() < REST_MS; rested += STEP_MS)
      await this.settle();
  }

  private async waitFor<T>(look: () => T, what: string): Promise<NonNullable<T>> {
    for (const end = Date.now() + PATIENCE_MS; Date.now() < end; ) {
      const found = look();
      if (found) return found;
      if (this.device.crashes.length > 0) break;
      await new Promise((resolve) => setTimeout(resolve, POLL_MS));
    }
    expect(this.faults).toEqual([]);
    throw new Error(`Expected ${what}.\n${this.describe()}`);
  }

  /** Waits until what bears this name gets the touch that is meant for it. */
  private async touchWhenReady(
    name: Words,
    touch: (x: number, y: number, part?: View) => Promise<void>,
    roles: readonly string[] = PRESSABLE,
  ) {
    let hindrance = 'it is not there';
    const find = () => {
      const all = [...this.shown()];
      const named = all.filter((view) => roles.includes(roleOf(view) ?? '') && fits(nameOf(view), name));
      const texts = roles === PRESSABLE ? all.filter((view) => isText(view) && fits(textOf(view), name)) : [];
      for (const view of (named.length > 0 ? named : texts).reverse()) {
        // Buttons follow a text by some moments, and a field takes none before its page has opened.
        if (looks(view).accessibilityState?.disabled || looks(view).editable === false) {
          hindrance = 'it is off';
          continue;
        }
        this.device.finger.reveal(view);
        // A part of a text has no place of its own.
        const part = view.type === 'RCTVirtualText' ? view : undefined;
        const box = part ? this.textAround(view) : view;
        const [left, top, width, height] = box.family.place;
        const [x, y] = [left + width / 2, top + height / 2];
        if (y >= this.device.keyboardTop()) {
          hindrance = 'the keyboard lies on it';
          continue;
        }
        const hit = this.device.finger.under(x, y);
        if (
          hit &&
          (isWithin(hit, box) || (isText(box) && isWithin(box, hit) && looks(hit).accessible !== false))
        ) {
          return { x, y, part };
        }
        hindrance = hit
          ? `a touch there reaches "${nameOf(hit).slice(0, 60)}" (${hit.type})`
          : 'it takes no touch';
      }
      return undefined;
    };
    try {
      await this.waitFor(find, `to touch "${name}"`);
      await this.rest();
      const { x, y, part } = await this.waitFor(find, `to touch "${name}"`);
      this.device.look();
      await touch(x, y, part);
    } catch (error) {
      if (error instanceof Error) error.message = `${hindrance}. ${error.message}`;
      throw error;
    }
  }

  private textAround(part: View) {
    let { family } = part;
    while (family.latest.type === 'RCTVirtualText' && family.parent) family = family.parent;
    return family.latest;
  }
}
