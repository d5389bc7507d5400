import type { DecisionName } from './decidingSteps';

/** What a decision is about, as the service holds it. */
export interface Version {
  words: string;
  time: string;
  channel: string;
  /** Of the approval, and how often it was asked for. */
  step: string;
}

/** One time that the member has decided. */
export interface Touch {
  name: DecisionName;
  postId: string;
  /** What was written on the screen when they began. */
  screen: string;
  /** What they write about a post that they turn down. */
  reason?: string;
  /** Why it must not count. */
  isVoid?: 'over another page' | 'not read yet';
  /** The app has begun to carry it out. */
  isTaken?: boolean;
  /** For what the service took it. */
  counted?: Version;
  /** The member has read that it counts, although others are still asked. */
  isRecorded?: boolean;
  /** It did not count, and then a colleague has done the same. */
  isDoneByOthers?: boolean;
  /** It was said on the screen that it has, or has not. */
  isTold?: boolean;
}

const isOn = (screen: string, { words, time, channel }: Version) =>
  [words, time, channel].every((one) => screen.includes(one));

const isSame = (a: Version, b: Version) => JSON.stringify(a) === JSON.stringify(b);

/** Compares what the service took for a decision with what the member saw and touched. */
export class DecisionLedger {
  readonly faults: string[] = [];
  readonly touches: Touch[] = [];
  /** As the app saw each post when it looked last. */
  readonly looked = new Map<string, Version>();

  constructor(private readonly note: (outcome: string) => void) {}

  fault(touch: Touch | undefined, what: string) {
    this.faults.push(`${touch?.name}: ${what}\n${touch?.postId}\n${touch?.screen}`);
  }

  count(name: DecisionName, postId: string, version: Version, reason?: string) {
    const touch = this.touches.findLast((one) => one.name === name && one.postId === postId);
    if (!touch) {
      this.faults.push(`${name}: nobody has decided this`);
      return;
    }
    const fault = (what: string) => this.fault(touch, `${what} (${Object.values(version).join(', ')})`);
    if (touch.isVoid) fault(touch.isVoid);
    if (touch.counted) fault('counted twice');
    if (touch.reason !== reason) fault('with other words');
    // What changes after the last look, nobody can know.
    const looked = this.looked.get(postId) ?? version;
    if (!isOn(touch.screen, version) && !isOn(touch.screen, looked)) fault('about something that nobody saw');
    const before = this.touches.find(
      (one) => one !== touch && one.name === name && one.counted && isSame(one.counted, version),
    );
    if (before && !before.isRecorded) fault('in the place of others, unawares');
    if (before) this.note('approved for others');
    touch.counted = version;
    this.note(`${name} counted`);
  }

  /** Whoever wanted a post gone or back, and finds it so, has nothing to hear. */
  countOther(name: DecisionName, postId: string) {
    for (const touch of this.touches) {
      if (touch.name === name && touch.postId === postId && !touch.counted) touch.isDoneByOthers = true;
    }
  }

  /** At the end. */
  findFaults() {
    // Whoever decides about a post once more hears of that.
    const taken = this.touches.filter(({ isTaken, isVoid }) => isTaken && !isVoid);
    const last = new Map(taken.map((touch) => [touch.postId, touch]));
    for (const touch of last.values()) {
      if (!touch.counted && !touch.isTold && !touch.isDoneByOthers)
        this.fault(touch, 'has failed without a word');
    }
    return this.faults;
  }
}
