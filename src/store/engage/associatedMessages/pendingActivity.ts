import type { AssociatedMessage, MessageActionData, UserActivityMap } from '@/shared/records/message';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';

/** Likes and reactions of one message that the service has not answered yet. */
interface PendingActivity {
  /** What the member last asked for. */
  userActivityMap?: UserActivityMap;
  requests: number;
  /** What holds when the last open request fails. */
  base?: UserActivityMap;
}

export interface PendingActivities {
  pendingActivity?: Record<string, PendingActivity>;
}

type State = EntityState<AssociatedMessage> & PendingActivities;

const pendingOf = ({ pendingActivity }: PendingActivities, id: string) =>
  pendingActivity && entityOf(pendingActivity, id);

const withPending = <S extends State>(state: S, id: string, pending?: PendingActivity): S => {
  const { [id]: _earlier, ...others } = state.pendingActivity ?? {};
  return { ...state, pendingActivity: pending ? { ...others, [id]: pending } : others };
};

const oneLess = <S extends State>(state: S, id: string, pending: PendingActivity | undefined): S => {
  if (!pending) return state;
  const isLast = pending.requests <= 1;
  return withPending(state, id, isLast ? undefined : { ...pending, requests: pending.requests - 1 });
};

/** While likes are on their way, no other answer takes them from the screen. */
export const keepPendingActivity = (
  state: PendingActivities,
  message: AssociatedMessage,
): AssociatedMessage => {
  const pending = pendingOf(state, message.id);
  return pending ? { ...message, userActivityMap: pending.userActivityMap } : message;
};

const withActivity = (message: AssociatedMessage, data: MessageActionData): AssociatedMessage => {
  const { userActivityMap } = message;
  const { action, channelId, reactionType } = data;
  if (action === 'LIKE' || action === 'UNLIKE') {
    const others = (userActivityMap?.LIKE ?? []).filter((id) => id !== channelId);
    const LIKE = action === 'LIKE' && channelId ? [...others, channelId] : others;
    return { ...message, userActivityMap: { ...userActivityMap, LIKE } };
  }
  if ((action === 'REACT' || action === 'UNREACT') && channelId && reactionType) {
    const others = (userActivityMap?.reactions ?? []).filter((reaction) => reaction.channelId !== channelId);
    const reactions = action === 'REACT' ? [...others, { channelId, reactionType }] : others;
    return { ...message, userActivityMap: { ...userActivityMap, reactions } };
  }
  return message;
};

/** The steps of a like: shown at once, then confirmed or taken back. */
export const createPendingActivitySteps = (adapter: EntityAdapter<AssociatedMessage>) => ({
  start: <S extends State>(state: S, message: AssociatedMessage, data: MessageActionData): S => {
    const earlier = pendingOf(state, message.id);
    const stored = entityOf(state.entities, message.id);
    const shown = withActivity(message, data);
    return withPending(adapter.upsertOne(shown, state), message.id, {
      userActivityMap: shown.userActivityMap,
      requests: (earlier?.requests ?? 0) + 1,
      base: earlier ? earlier.base : (stored?.userActivityMap ?? message.userActivityMap),
    });
  },

  confirm: <S extends State>(state: S, message: AssociatedMessage): S => {
    const pending = pendingOf(state, message.id);
    const isLast = !pending || pending.requests <= 1;
    const shown = isLast ? message : keepPendingActivity(state, message);
    return oneLess(
      adapter.upsertOne(shown, state),
      message.id,
      pending && { ...pending, base: message.userActivityMap },
    );
  },

  takeBack: <S extends State>(state: S, message: AssociatedMessage): S => {
    const pending = pendingOf(state, message.id);
    const userActivityMap = pending ? pending.base : message.userActivityMap;
    const isLast = !pending || pending.requests <= 1;
    return oneLess(
      isLast ? adapter.updateOne({ id: message.id, changes: { userActivityMap } }, state) : state,
      message.id,
      pending,
    );
  },
});
