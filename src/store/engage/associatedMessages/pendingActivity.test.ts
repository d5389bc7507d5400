import { ApiError } from '@/api/http/ApiError';
import type { AssociatedMessage, MessageActionData } from '@/shared/records/message';
import type { StoreAction } from '@/store/core/actions';
import { associatedMessagesActions } from './actions';
import { associatedMessagesReducer } from './slice';

const { fetchItem, likeItem, upsertOne } = associatedMessagesActions;
const withLikes = (...LIKE: string[]): AssociatedMessage => ({ id: 'm', userActivityMap: { LIKE } });
const message = withLikes('before');
const like = (channelId: string): MessageActionData => ({ action: 'LIKE', channelId });
const fails = likeItem.fail({ error: new ApiError('no'), message });
const succeeds = (...likes: string[]) => likeItem.success(withLikes(...likes));

const likesAfter = (...actions: StoreAction[]) =>
  [upsertOne(message), ...actions].reduce(
    (state, action) => associatedMessagesReducer(state, action),
    undefined as ReturnType<typeof associatedMessagesReducer> | undefined,
  )?.entities.m?.userActivityMap?.LIKE;

const one = likeItem({ message, data: like('a') });
const two = likeItem({ message: withLikes('before', 'a'), data: like('b') });

it.each<[string, StoreAction[], string[]]>([
  ['shows at once', [one], ['before', 'a']],
  [
    'keeps it while a refetch tells otherwise',
    [one, fetchItem.success(message, fetchItem('m'))],
    ['before', 'a'],
  ],
  ['takes it back when refused', [one, fails], ['before']],
  ['keeps both while one is open', [one, two, fails], ['before', 'a', 'b']],
  ['takes the answer to the last one', [one, two, fails, succeeds('before', 'b')], ['before', 'b']],
  ['falls back to what was confirmed', [one, two, succeeds('confirmed'), fails], ['confirmed']],
])('a like: %s', (_what, actions, likes) => expect(likesAfter(...actions)).toEqual(likes));

it('holds one reaction for each channel', () => {
  const reacted: AssociatedMessage = {
    id: 'm',
    userActivityMap: { reactions: [{ channelId: 'a', reactionType: 'WOW' }] },
  };
  const react = (data: Partial<MessageActionData>) =>
    associatedMessagesReducer(undefined, likeItem({ message: reacted, data: { action: 'REACT', ...data } }))
      .entities.m?.userActivityMap?.reactions;
  expect(react({ channelId: 'a', reactionType: 'LOVE' })).toEqual([{ channelId: 'a', reactionType: 'LOVE' }]);
  expect(react({ channelId: 'a' })).toEqual(reacted.userActivityMap?.reactions);
});
