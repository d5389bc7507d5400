/*
 * Carries a post from composing to its end by changing the record in place. `settle` makes it a
 * draft, puts it up for approval or releases it; a released post waits for the clock if its time
 * lies ahead, is then queued, and at last is sent or fails. What members do goes through
 * `mustHave` first, which throws before anything has changed. `settle` tells listeners only when
 * the post is sent at once, so otherwise its caller has to call `tellPost`.
 */
import { found, Refusal, type Visit } from '../contract';
import { entityOf } from '../families/entities';
import type { Category, Post, Scheduler } from '../world/publishRecords';
import { actorOf, membershipOf, newId, type Story, type World } from '../world/world';

/**
 * What an action of a member needs from the request. `Service` is the same without the member, for
 * steps that the clock takes when nobody is asking.
 */
export type Hand = Pick<Visit, 'world' | 'clock' | 'realtime' | 'me'>;
type Service = Omit<Hand, 'me'>;

const DAY = 86_400_000;
/** How long a network takes to publish. */
const ON_ITS_WAY = 5_000;
/** A post whose text holds this is refused by its network. */
export const REFUSED_TEXT = '#refused';

/**
 * From these states on a post can no longer be edited, recalled or sent again.
 */
const OUT = ['QUEUED', 'SENT', 'SENT_VIA_NOTIFICATION'];
const isOut = ({ state }: Post) => OUT.includes(state);

export const tellPost = ({ clock, realtime }: Service, post: Post) => {
  post.updatedAt = clock.iso();
  realtime.tell('post', post);
};

/**
 * `story` is spread last, so a given `actor` replaces the null that stands for steps nobody took
 * by hand.
 */
export const addStory = (
  { world, clock, realtime }: Service,
  post: Post,
  story: Partial<Story> & { type: string },
) => {
  const added: Story = { id: newId('story'), entity: post.id, actor: null, createdAt: clock.iso(), ...story };
  entityOf(world, post.id).stories.push(added);
  realtime.tell('storyNew', { id: post.id, spaceId: post.spaceId, story: added.id });
};

/** Whom the post waits for: those of the chosen members, or of the workflow's present step, who have not approved. */
export const pendingApprovers = (world: World, { approval, approvedBy, step, state }: Post) => {
  if (approval.type === 'NONE' || state !== 'APPROVAL') return [];
  // The ids may be those of members or of groups. A workflow that no longer exists leaves nobody
  // to wait for.
  const all =
    approval.type === 'USERS'
      ? approval.users
      : (world.approvalWorkflows.get(approval.workflow)?.steps[step].approvers ?? []);
  return all.filter((id) => !approvedBy.includes(id));
};

const groupsOf = (world: World, userId: string) =>
  world.members.filter((member) => member.userId === userId).flatMap(({ userGroups }) => userGroups);

export const rightsOf = ({ world, me }: Pick<Hand, 'world' | 'me'>, post: Post) => {
  // Administrators are looked up for the space of the post, guests by their active membership.
  const isAdmin = !!membershipOf(world, me.id, post.spaceId)?.isAdmin;
  const isGuest = !!world.members.find(({ userId, isActive }) => userId === me.id && isActive)?.isGuest;
  const isOwn = isAdmin || post.createdBy === me.id;
  // Being asked can come through a group as well, so the member's own id and the groups are
  // compared together.
  const ids = [me.id, ...groupsOf(world, me.id)];
  const isAsked = pendingApprovers(world, post).some((id) => ids.includes(id));
  const isOpen = !isOut(post) && !post.isDeleted;
  // A post that is out can still be deleted by its creator or an administrator, but not while it
  // is queued. An administrator can approve without being asked, yet suggests changes only when
  // asked.
  return {
    canApprove: post.state === 'APPROVAL' && !post.isDeleted && (isAsked || isAdmin),
    canEdit: isOpen && !isGuest,
    canDelete: post.state !== 'QUEUED' && isOwn,
    canRecall: isOpen && isOwn && ['APPROVAL', 'SCHEDULED'].includes(post.state),
    canSendNow: isOpen && !isGuest && ['SCHEDULED', 'FAILED'].includes(post.state),
    canSuggest: post.state === 'APPROVAL' && isAsked,
  };
};

type Right = keyof ReturnType<typeof rightsOf>;

export const mustHave = (hand: Pick<Hand, 'world' | 'me'>, post: Post, right: Right) => {
  if (!rightsOf(hand, post)[right]) throw new Refusal(403, 'You may not do this with the post.');
};

/** The next time of a category, in the zone of the service. */
const nextTime = ({ times }: Category, now: number) => {
  // Each slot is tried in this week and the next, since today's hour may be over. On Wednesday (3)
  // a slot on Monday (1) lies ((1 - 3) % 7 + 7) % 7 = 5 days ahead. A slot on Wednesday at 9:00,
  // seen at 10:00, gives 0 days, which is past, so the one 7 days on counts. The category needs at
  // least one time, or there is no minimum to turn into a date.
  const slots = times.flatMap(({ day, hour, minute }) =>
    [0, 7].map((weeks) => {
      const date = new Date(now);
      date.setUTCHours(hour, minute, 0, 0);
      return date.getTime() + (((((day - date.getUTCDay()) % 7) + 7) % 7) + weeks) * DAY;
    }),
  );
  return new Date(Math.min(...slots.filter((slot) => slot > now))).toISOString();
};

/**
 * The main time comes first, then the additional ones in the given order.
 */
export const timesOf = ({ world, clock }: Service, scheduler: Scheduler, network: string): string[] => {
  if (scheduler.type === 'NOW') return [clock.iso()];
  if (scheduler.type === 'CATEGORY') {
    // Only a draft can do without one.
    if (!scheduler.category) return [clock.iso()];
    return [nextTime(found(world.categories.get(scheduler.category), 'category'), clock.now())];
  }
  // A network with a schedule of its own uses that one entirely, additional times included; the
  // others fall back on the common one.
  const own =
    scheduler.scheduledByNetwork && scheduler.networkSchedules?.find((one) => one.network === network);
  const { scheduled, additionalTimes = [] } = own || scheduler;
  return [scheduled, ...additionalTimes];
};

const arrive = (service: Service, post: Post) => {
  const { world, clock } = service;
  const channel = world.channels.find(({ id }) => id === post.channelId);
  // A channel that is gone counts like one that has lost its connection.
  const isRefused = !channel?.isValid || post.content.text.includes(REFUSED_TEXT);
  if (isRefused) {
    post.state = 'FAILED';
    post.failure = channel?.isValid
      ? 'The network refused this text.'
      : 'The channel has to be connected again.';
    addStory(service, post, { type: 'postFailed', text: post.failure });
  } else {
    post.state = post.isDeliveryTypeNotification ? 'SENT_VIA_NOTIFICATION' : 'SENT';
    post.publishedAt = clock.iso();
    post.insights = { likes: 0, shares: 0, comments: 0, impressions: 0, engagements: 0, reach: 0 };
    addStory(service, post, { type: 'postPublished' });
  }
  tellPost(service, post);
};

const send = (service: Service, post: Post) => {
  post.state = 'QUEUED';
  tellPost(service, post);
  // `isDeleted` is read when the time is up, not when the post is queued.
  service.clock.at(service.clock.now() + ON_ITS_WAY, () => !post.isDeleted && arrive(service, post));
};

/** Sends the post when its time has come, unless it was changed, moved or taken back meanwhile. */
export const sendLater = (service: Service, post: Post) => {
  // The clock's entry is not cancelled when the post changes, so the time is remembered and
  // compared. If a post moves from 10:00 to 12:00, the entry for 10:00 finds another `deliveryAt`
  // and does nothing.
  const time = post.deliveryAt;
  if (!time || post.state !== 'SCHEDULED') return;
  service.clock.at(time, () => {
    if (post.state === 'SCHEDULED' && post.deliveryAt === time && !post.isDeleted) send(service, post);
  });
};

/** Where a post stands once it was composed or changed. */
export const settle = (service: Service, post: Post) => {
  // Approvals given before a change do not count for the changed post; a workflow starts again at
  // its first step.
  post.approvedBy = [];
  post.step = 0;
  post.failure = undefined;
  if (post.isDraft) post.state = 'DRAFT';
  else if (post.approval.type !== 'NONE') post.state = 'APPROVAL';
  else release(service, post);
};

/** Nothing holds the post back any more. */
const release = (service: Service, post: Post) => {
  // Has to be set before `sendLater`, which ignores posts in other states.
  post.state = 'SCHEDULED';
  if (!post.deliveryAt || Date.parse(post.deliveryAt) <= service.clock.now()) send(service, post);
  else sendLater(service, post);
};

export const approve = (hand: Hand, post: Post) => {
  mustHave(hand, post, 'canApprove');
  const { world, me } = hand;
  const ids = [me.id, ...groupsOf(world, me.id)];
  const pending = pendingApprovers(world, post);
  // One approval covers the member's own id and all of their groups that are still pending.
  const given = pending.filter((id) => ids.includes(id));
  // An administrator stands for everyone.
  post.approvedBy.push(...(given.length > 0 ? given : pending));
  // Asked again after the push, and while the state is still `APPROVAL`, as in other states the
  // list is empty anyway.
  const isStepOver = pendingApprovers(world, post).length === 0;
  const workflow =
    post.approval.type === 'WORKFLOW' ? world.approvalWorkflows.get(post.approval.workflow) : undefined;
  // Steps count from 0. With two steps, finishing step 0 moves on to step 1, and finishing step 1
  // releases the post.
  if (isStepOver && workflow && post.step < workflow.steps.length - 1) {
    addStory(hand, post, {
      type: 'postAprWorkStepApproved',
      actor: actorOf(me),
      publishPostAprWorkStepApproved: {
        workflowName: workflow.name,
        stepName: workflow.steps[post.step].name,
        stepNumber: post.step,
        stepsCount: workflow.steps.length,
      },
    });
    // Raised only after the story, which names the step just finished. The next step starts with
    // no approvals.
    post.step += 1;
    post.approvedBy = [];
  } else if (isStepOver) {
    addStory(hand, post, { type: 'postApproved', actor: actorOf(me) });
    release(hand, post);
  }
  tellPost(hand, post);
  return post;
};

export const reject = (hand: Hand, post: Post, rejectionReason: string, text: string | null) => {
  mustHave(hand, post, 'canApprove');
  post.state = 'REJECTED';
  addStory(hand, post, {
    type: 'postRejected',
    actor: actorOf(hand.me),
    text: text ?? undefined,
    publishPostRejected: { rejectionReason },
  });
  tellPost(hand, post);
  return post;
};

export const recall = (hand: Hand, post: Post) => {
  mustHave(hand, post, 'canRecall');
  // An entry the clock still holds for the post comes to nothing, because `sendLater` looks for
  // `SCHEDULED`.
  post.state = post.state === 'APPROVAL' ? 'RECALLED_FROM_APPROVAL' : 'RECALLED';
  addStory(hand, post, { type: 'postRecalled', actor: actorOf(hand.me) });
  tellPost(hand, post);
  return post;
};

export const sendNow = (hand: Hand, post: Post) => {
  mustHave(hand, post, 'canSendNow');
  post.deliveryAt = hand.clock.iso();
  send(hand, post);
  return post;
};

export const remove = (hand: Hand, post: Post) => {
  mustHave(hand, post, 'canDelete');
  hand.world.posts.remove(post.id);
  // The clock may still hold this very object, so taking it out of the world is not enough to stop
  // a planned sending.
  post.isDeleted = true;
  hand.realtime.tell('postGone', post);
};
