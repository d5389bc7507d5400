/*
 * Plays one member who decides on posts in random steps while a colleague changes the same posts,
 * and gathers what is needed to judge each decision. `start` prepares the posts, the watch on the
 * service and the reviewer, so it has to come before `take`. Each decision becomes a touch in the
 * ledger, with the screen as it was before the press. The watch tells the ledger which version the
 * service was asked about, and `look` marks on the touches what the screen has told the member.
 * `findFaults` lets everything run out and then has the ledger compare the two sides.
 */
import { isActionOf } from '@/store/core/actions';
import { plannerPostsActions } from '@/store/publish/plannerPosts/actions';
import { rightsOf, tellPost } from '../../service/publish/life';
import type { Post } from '../../service/world/publishRecords';
import { answer, around } from './around';
import { DecisionLedger, type Touch, type Version } from './DecisionLedger';
import {
  type Between,
  type Change,
  type DecisionName,
  type Fate,
  POST_COUNT,
  type Step,
} from './decidingSteps';
import type { Live } from './live';
import { type Reviewer, startReviewer } from './reviewer';

const SPACE = 'space_world';
const MAIL = 'aiko@hoshino.example';
const ME = 'aiko';
const COLLEAGUE = 'priya@hoshino.example';
const GROUP = 'group_approvers';
const HOUR_MS = 3_600_000;
/** Longer than the app waits for anything. */
const LONG_MS = 130_000;
/** Time enough for going on to something else. */
const SLOW_MS = 1_000;
/** Messages are there for some seconds. */
const GLANCE_MS = 3_500;
/** Whoever has looked at something for this long has read it; who has for less may be told so. */
const READ_MS = 600;
/**
 * A change drawn less than this before the press began counts as not read yet.
 */
const TOO_SHORT_MS = 400;
const LONG_AGO = Number.NEGATIVE_INFINITY;

/**
 * What happens to the one request that a decision sends. The titles have to match REFUSED, or
 * `look` would not see that the member was told.
 */
const FAULTS: Record<Fate, object | undefined> = {
  arrives: undefined,
  isRefused: { status: 422, body: { title: 'Not today' }, wait: SLOW_MS },
  isForbidden: { status: 403, body: { title: 'Not yours' }, wait: SLOW_MS },
  isMissing: { status: 404, body: { title: 'Not there' }, wait: SLOW_MS },
  isLost: { drop: true, wait: SLOW_MS },
  isCut: { drop: true, isCarriedOut: true },
  isLate: { wait: 40_000, isCarriedOut: true },
  isTooLate: { wait: LONG_MS, isCarriedOut: true },
};

/**
 * Read both ways: `decide` builds from it the request to disturb, and the watch finds the
 * decision's name by the verb and the end of the path. Deleting goes to the post itself, so its
 * end is empty.
 */
const REQUESTS: Record<DecisionName, [verb: string, what: string]> = {
  approve: ['POST', '/approve'],
  reject: ['POST', '/reject'],
  recall: ['POST', '/recall'],
  sendNow: ['POST', '/send_now'],
  delete: ['DELETE', ''],
};

const RIGHTS = {
  approve: 'canApprove',
  reject: 'canApprove',
  recall: 'canRecall',
  sendNow: 'canSendNow',
  delete: 'canDelete',
} as const;

/** For one of the member's groups and a colleague, for two steps, and for the member alone. */
const APPROVALS: Post['approval'][] = [
  { type: 'USERS', users: [GROUP, 'emma'] },
  { type: 'WORKFLOW', workflow: 'workflow_world' },
  { type: 'USERS', users: [ME] },
];

const RECORDED = /^Your approval has been recorded/;
/**
 * The titles from FAULTS, the one from `refuseLook`, and GONE. It matches whole messages only.
 */
const REFUSED = /^(Not (now|there|today|yours)|This post does not exist\.)$/;
const GONE = 'This post does not exist.';
const ANOTHER_VERSION = /^This post has changed/;

/**
 * The time as the screen is expected to show it, in UTC, which `start` also sets for the member.
 * Hours 0 and 12 both become 12, 13 becomes 1, and minute 7 becomes "07". A published post counts
 * by when it went out, not by its plan.
 */
const toTime = ({ publishedAt, deliveryAt }: Post) => {
  const date = new Date(publishedAt ?? deliveryAt ?? 0);
  const hour = date.getUTCHours() % 12 || 12;
  const day = [date.getUTCMonth() + 1, date.getUTCDate(), date.getUTCFullYear()].join('/');
  return `${day} ${hour}:${`${date.getUTCMinutes()}`.padStart(2, '0')}`;
};

/** A reviewer with twenty posts, and colleagues who change them meanwhile. */
export class Deciding {
  private readonly ledger = new DecisionLedger((outcome) => this.note(outcome));
  private reviewer!: Reviewer;
  private posts: Post[] = [];
  /**
   * Numbers the texts, so that no two are alike and `look` can tell by the words which touch a
   * message means.
   */
  private texts = 0;
  /**
   * Goes up with each new request for approval. It is part of the version, so a post asked about
   * again differs from before even though its step is back at 0.
   */
  private rounds = 0;
  /** The lines that tell what a decision is about. They were drawn after the one time, and were there at the other. */
  private drawn = { lines: '', after: LONG_AGO, at: LONG_AGO };
  /** The buttons for an approval, which come and go with others' decisions. */
  private bar = { canApprove: false, at: LONG_AGO };
  /**
   * When the screen was last read. A change found by the next look happened after this.
   */
  private lookedAt = LONG_AGO;
  private openedAt = 0;
  /**
   * The post last opened by `open`. It stays when the page closes, while the reviewer's `postId`
   * does not have to.
   */
  private openedId?: string;
  /** From the next decision on, the service does not tell what it holds. */
  private isBlind = false;

  constructor(
    private readonly live: Live,
    private readonly counts: Record<string, number>,
  ) {}

  /**
   * The posts and the member's group have to be in place before the reviewer starts, and so does
   * the watch, or the first requests would go uncounted.
   */
  async start() {
    const { world, service } = this.live;
    around.alert = undefined;
    world.users.find(({ id }) => id === ME)!.timezone = 'UTC';
    world.members.find(({ userId }) => userId === ME)!.userGroups = [GROUP];
    this.posts = this.choosePosts();
    for (const [index, post] of this.posts.entries()) {
      // The first post is due in 30 hours, the next in 31, and so on, so no two begin with the
      // same time.
      const time = new Date(service.clock.now() + (index + 30) * HOUR_MS).toISOString();
      Object.assign(post, { publishedAt: null, deliveryAt: time, isDraft: false });
      this.write(post);
      this.askAgain(post);
    }
    this.watch();
    this.reviewer = await startReviewer(this.live, MAIL, SPACE);
  }

  /** Of each network in turn, and threads. */
  private choosePosts() {
    const { world } = this.live;
    const networkOf = ({ channelId }: Post) => world.channels.find(({ id }) => id === channelId)!.network;
    const all = world.posts.where(({ spaceId, type }) => spaceId === SPACE && type === 'post');
    const turns = new Map<string, number>();
    // Numbers the posts within their network. Sorted by that number, networks take turns: A, A, B
    // get 0, 1, 0 and come out as A, B, A.
    const inTurn = all.map((post) => {
      const turn = turns.get(networkOf(post)) ?? 0;
      turns.set(networkOf(post), turn + 1);
      return { post, turn };
    });
    const posts = inTurn.sort((a, b) => a.turn - b.turn).map(({ post }) => post);
    for (const post of posts.slice(0, POST_COUNT)) {
      if (networkOf(post) !== 'twitter') continue;
      // The first part is empty only until `write` puts the post's text there.
      const parts = ['', 'And then some.'].map((text) => ({ text, medias: [], link: null }));
      Object.assign(post, { type: 'twitterThreads', parts });
    }
    return posts.slice(0, POST_COUNT);
  }

  private watch() {
    const { control, world } = this.live;
    // The version is taken when the request is seen, and the returned function only passes it on.
    // What happens to the post in between does not alter what the member asked about.
    control.watch = ({ verb, path, userId, body }) => {
      // "/v1/publish_posts/abc/approve" gives "abc" and "/approve". For other paths both stay
      // empty, and no post is found.
      const [, id = '', what = ''] = /^\/v1\/publish_posts\/(\w+)(\/\w+)?$/.exec(path) ?? [];
      const post = userId === ME && world.posts.get(id);
      if (!post) return undefined;
      const version = this.versionOf(post);
      if (verb === 'GET') return () => this.ledger.looked.set(id, version);
      // The next two looks at this post fail, so the app cannot learn from them how the decision
      // ended. The flag is taken back at once and holds for one decision.
      if (this.isBlind) control.fault({ request: `GET ${path.replace(what, '')}`, status: 503, times: 2 });
      this.isBlind = false;
      const names = Object.keys(REQUESTS) as DecisionName[];
      const name = names.find((one) => REQUESTS[one].join() === [verb, what].join())!;
      return () => this.ledger.count(name, id, version, (body as { text?: string } | undefined)?.text);
    };
  }
  private versionOf(post: Post): Version {
    const { externalName, name } = this.live.world.channels.find(({ id }) => id === post.channelId)!;
    const step = `${post.customFields.round} ${post.step}`;
    // Round 7 at step 1 gives "7 1". After `askAgain` it is "8 0", so an old version never comes
    // back.
    return { words: post.content.text, time: toTime(post), channel: externalName || name, step };
  }
  private note(outcome: string) {
    this.counts[outcome] = (this.counts[outcome] ?? 0) + 1;
  }

  take(step: Step): Promise<unknown> | unknown {
    const { control, service } = this.live;
    switch (step.do) {
      case 'open':
        return this.open(this.posts[step.post]!);
      case 'wait':
        return this.pass(step.milliseconds);
      case 'change':
        return this.change(step.change, step.post === 'open' ? this.openPost : this.posts[step.post]);
      case 'decide':
        return this.decide(step);
      case 'cover':
        return this.openPost && this.reviewer.cover();
      case 'goBack':
        return this.reviewer.goBack();
      case 'refuseLook':
        return this.refuseLook(step.status);
      case 'disturbEvents':
        // What is held back comes with the next disturbance, long after its time.
        control.releaseEvents();
        return control.eventFault({ event: '*', fate: step.fate, times: 4 });
      case 'restart':
        return this.restart();
      default:
        return service.realtime.cut();
    }
  }

  /** The system ends the app, whatever is on its way. */
  private async restart() {
    // The old app has to end first. `around` is shared by both, so a question still open there is
    // cleared before the new one starts.
    await this.reviewer.end();
    around.alert = undefined;
    this.reviewer = await startReviewer(this.live, MAIL, SPACE);
    await this.pass(READ_MS);
  }

  private refuseLook(status: number) {
    const { control } = this.live;
    const request = `GET /v1/publish_posts/${this.reviewer.postId}`;
    // Whoever is turned down again and again takes it for gone.
    control.release(request);
    control.fault({ request, status, body: { title: 'Not now' }, times: 1 });
    this.note('a look turned down');
  }

  private get openPost() {
    const { postId } = this.reviewer;
    return this.posts.find(({ id }) => id === postId);
  }

  private get nextPost() {
    // After the last post comes the first. With no page open the index is -1, which also leads to
    // the first.
    return this.posts[(this.posts.indexOf(this.openPost!) + 1) % POST_COUNT]!;
  }

  private async open(post: Post) {
    // Set before the page opens, because `look` needs it to tell that a missing post was the one
    // asked for.
    this.openedId = post.id;
    await this.reviewer.open(post.id);
    this.look();
    // Another page is no change.
    Object.assign(this.drawn, { after: LONG_AGO, at: LONG_AGO });
    this.openedAt = performance.now();
  }

  /**
   * Looks after 20 ms and then at least every GLANCE_MS, so that no message comes and goes unseen.
   * 600 ms are split into 20 and 580.
   */
  private async pass(milliseconds: number) {
    // What is new is mostly there at once.
    for (let left = milliseconds, glance = 20; left > 0; left -= glance, glance = GLANCE_MS) {
      await this.reviewer.pass(Math.min(left, glance));
      this.look();
    }
  }

  /** Reads what is new on the screen. */
  private look() {
    const screen = this.reviewer.read();
    const lines = screen.split('\n');
    const channels = this.live.world.channels.flatMap(({ name, externalName }) => [name, externalName]);
    const isDecidedOn = (line: string) =>
      channels.includes(line) || /^(Description: )?Words|^Scheduled at|\/2\) •/.test(line);
    const drawn = lines.filter(isDecidedOn).join();
    const canApprove = lines.includes('Approve');
    if (canApprove !== this.bar.canApprove) this.bar = { canApprove, at: performance.now() };
    // What has only just been loaded has taken nobody's place.
    const [after, at] = this.drawn.lines ? [this.lookedAt, performance.now()] : [LONG_AGO, LONG_AGO];
    // The change itself lies somewhere between `after`, the last look with the old lines, and
    // `at`, the first with the new ones.
    if (drawn !== this.drawn.lines) this.drawn = { lines: drawn, after, at };
    this.lookedAt = performance.now();
    // Takes the messages out, so each is seen by one look only. That look has to share them out
    // among all touches.
    const messages = around.messages.splice(0);
    if (messages.some((text) => ANOTHER_VERSION.test(text))) this.note('another version');
    for (const touch of this.ledger.touches) {
      const words = /Words no\. \d+\./.exec(touch.screen)?.[0] ?? '';
      // A message about a post that is no longer open quotes its text, and that leads back to the
      // touch.
      const isNamed = lines.some((line) => line.endsWith(`“${words}”`));
      if (isNamed && !touch.isTold) this.note('told by name');
      // A page whose post is refused closes with the reason.
      const latest = this.ledger.touches.findLast(({ isTaken }) => isTaken);
      const isClosed = touch === latest && !this.reviewer.postId;
      const reasons = isClosed ? messages.filter((text) => REFUSED.test(text)) : [];
      // With the touch's post still open, every message counts for it. Otherwise only a refusal
      // does, and only for the latest decision taken, when no page is open.
      const told = touch.postId === this.reviewer.postId ? messages : reasons;
      touch.isRecorded ||= (isNamed ? lines : told).some((line) => RECORDED.test(line));
      // Whoever opens a post that is gone reads that, and has nothing to mend there.
      const isGone = touch.postId === this.openedId && messages.includes(GONE);
      touch.isTold ||= isNamed || isGone || told.length > 0;
    }
    return screen;
  }

  /**
   * The first part of a thread has to carry the same text as the content, so both are written
   * together.
   */
  private write(post: Post) {
    this.texts += 1;
    const text = `Words no. ${this.texts}.`;
    post.content = { ...post.content, text };
    if (post.parts) post.parts = [{ ...post.parts[0]!, text }, ...post.parts.slice(1)];
  }
  private askAgain(post: Post) {
    const index = this.posts.indexOf(post);
    // Three of four posts ask for an approval. Of the rest, posts 3, 11 and 19 are scheduled, and
    // 7 and 15 have failed.
    const approval = APPROVALS[index % 4];
    const state = approval ? 'APPROVAL' : index % 8 < 4 ? 'SCHEDULED' : 'FAILED';
    this.rounds += 1;
    const customFields = { round: this.rounds };
    Object.assign(post, {
      state,
      approval: approval ?? { type: 'NONE' },
      step: 0,
      approvedBy: [],
      customFields,
    });
  }

  private async change(change: Change, post: Post | undefined) {
    if (!post || post.isDeleted) return undefined;
    const { control, service, world } = this.live;
    // The service may turn the colleague down, for instance when the member was quicker. That is
    // no fault of the run, so it is swallowed.
    const act = (verb: string, what = '', body?: object) =>
      control.act(COLLEAGUE, `${verb} /v1/publish_posts/${post.id}${what}`, body).catch(() => {});
    if (change === 'approve') return act('POST', '/approve');
    if (change === 'reject') return act('POST', '/reject', { rejectionReason: 'Tone', text: 'Too loud' });
    if (change === 'recall' || change === 'delete') {
      await (change === 'recall' ? act('POST', '/recall') : act('DELETE'));
      // Since refusals are swallowed, the post itself has to show whether the colleague's act went
      // through before it is counted.
      const isDone = change === 'delete' ? post.isDeleted : post.state.startsWith('RECALLED');
      if (isDone) this.ledger.countOther(change, post.id);
      return undefined;
    }
    if (change === 'label') return act('PATCH', '', { customFields: { label: 'new' } });
    if (change === 'text') this.write(post);
    if (change === 'time') post.deliveryAt = new Date(Date.parse(post.deliveryAt!) + HOUR_MS).toISOString();
    if (change === 'askAgain') this.askAgain(post);
    if (change === 'channel') {
      const { network } = world.channels.find(({ id }) => id === post.channelId)!;
      const others = world.channels.filter((one) => one.network === network && one.id !== post.channelId);
      post.channelId = others[0]?.id ?? post.channelId;
    }
    // Text, time, channel and a new request were written straight into the world, past the
    // service, so it has to be told of them here.
    tellPost(service, post);
    return undefined;
  }

  private async happen(between: Between) {
    if (between === 'notification') await this.open(this.nextPost);
    else if (between !== 'nothing') await this.change(between, this.openPost);
    await this.reviewer.pass(50);
  }

  private canTake(name: DecisionName, post: Post | undefined) {
    const { world } = this.live;
    const me = world.users.find(({ id }) => id === ME)!;
    // Asks the service's own rules, so that a decision is tried only where the service would allow
    // it.
    return !!post && !post.isDeleted && rightsOf({ world, me }, post)[RIGHTS[name]];
  }

  private async decide({ name, fate, post, between, isBlind, isLeft }: Extract<Step, { do: 'decide' }>) {
    const { control } = this.live;
    const { reviewer } = this;
    if (!this.canTake(name, this.openPost)) {
      // Searches from the drawn post to the end, then from the beginning. If no post allows this
      // decision, the step does nothing.
      const next = [...this.posts.slice(post), ...this.posts].find((one) => this.canTake(name, one));
      if (!next) return;
      await this.open(next);
      await this.pass(READ_MS);
    }
    const postId = reviewer.postId!;
    const [verb, what] = REQUESTS[name];
    const fault = FAULTS[fate];
    // Has to be in place before the press, and meets only the first such request.
    if (fault) control.fault({ request: `${verb} /v1/publish_posts/${postId}${what}`, times: 1, ...fault });

    const screen = this.look();
    const beganAt = performance.now();
    const touch: Touch = { name, postId, screen };
    // If the press never gets as far as deciding, this stays infinite, the slice below is empty,
    // and the touch counts as not taken.
    let decidedAfter = Number.POSITIVE_INFINITY;
    const isPressed = await this.press(touch, between, () => {
      this.look();
      // True if the change may have come later than 400 ms before the press began. Approving is
      // void after any such change, the other decisions only if it was already drawn when the
      // press began. A later change leaves those to the ledger.
      const isNew = this.drawn.after > beganAt - TOO_SHORT_MS;
      if (reviewer.postId !== postId) touch.isVoid = 'over another page';
      else if (isNew && (name === 'approve' || this.drawn.at <= beganAt)) touch.isVoid = 'not read yet';
      this.isBlind = isBlind;
      decidedAfter = reviewer.member.actions.length;
      this.ledger.touches.push(touch);
    });
    // A post fetched anew with `restart` after the finger left is the sign that the app took the
    // decision.
    touch.isTaken = reviewer.member.actions
      .slice(decidedAfter)
      .some((action) => isActionOf(plannerPostsActions.fetchItem, action) && action.meta?.restart);
    if (isPressed && touch.isVoid) this.note(touch.isVoid);
    if (touch.isTaken) this.note(fate);
    // Calm means that the lines, the approval button and the page had all stood for more than
    // READ_MS before the press. Only then is a press without effect a fault, as the app may ignore
    // one that comes too soon.
    const isCalm = beganAt - Math.max(this.drawn.at, this.bar.at, this.openedAt) > READ_MS;
    if (isPressed && isCalm && !touch.isTaken && !touch.isVoid)
      this.ledger.fault(touch, 'the touch does nothing');
    // Has to come before leaving, because messages are matched to the touch by the page that is
    // open.
    this.look();
    if (isLeft) await this.open(this.nextPost);
    await this.pass(READ_MS);
  }

  /** `decided` comes right before the finger leaves the button that decides. */
  private async press(touch: Touch, between: Between, decided: () => void) {
    const { reviewer } = this;
    if (touch.name === 'approve') {
      // A sheet would cover it.
      if (reviewer.isRejecting) return false;
      // A notification would open another post during the press, so here nothing happens in its
      // place.
      return reviewer.press('Approve', async () => {
        await this.happen(between === 'notification' ? 'nothing' : between);
        decided();
      });
    }
    if (touch.name === 'reject') {
      // It may have opened by itself a moment ago.
      if (reviewer.isRejecting) await this.pass(READ_MS);
      else await reviewer.press('Reject');
      if (!reviewer.isRejecting) return false;
      // Numbered by the touches so far. The reason is sent along as the request's text, which the
      // watch hands to the ledger.
      touch.reason = `Because ${this.ledger.touches.length}`;
      await reviewer.press('Select rejection reason');
      await reviewer.press('Not on this day');
      reviewer.writeReason(touch.reason);
      await this.happen(between);
      // What happened meanwhile may have closed the sheet. Then nothing was decided, and `decided`
      // must not be called.
      if (!reviewer.isRejecting) return false;
      decided();
      return reviewer.press('Reject');
    }
    if (reviewer.isRejecting) return false;
    // A post that failed has a button for that.
    const isRetry = touch.name === 'sendNow' && (await reviewer.press('Retry Now'));
    if (!isRetry && !(await reviewer.press('Select option'))) return false;
    if (touch.name === 'recall') {
      await this.happen(between);
      decided();
      return reviewer.press('Recall post');
    }
    const [item, yes] = touch.name === 'delete' ? ['Delete post', 'Delete'] : ['Send now', 'Confirm'];
    if (!isRetry && !(await reviewer.press(item!))) return false;
    await this.happen(between);
    decided();
    await reviewer.does(() => answer(isRetry ? 'Retry' : yes!));
    return true;
  }

  /** Lets everything come to its end, and answers what is not as it should be. */
  async findFaults() {
    // Whatever is held back has to be let go first. The wait after it outlasts the app's own
    // patience, so no request is still open when the ledger judges.
    this.live.control.release();
    this.live.control.releaseEvents();
    await this.pass(LONG_MS);
    // One message lies upon the other.
    while (await this.reviewer.press('Close')) await this.pass(READ_MS);
    return this.ledger.findFaults();
  }

  end() {
    return this.reviewer.end();
  }
}
