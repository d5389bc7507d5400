import type { PushNotificationData } from '@/core/bridges/messaging';
import { isSafeId } from './linkedState';

const SHARE_ROUTES = new Map([
  ['postShareToInstagram', 'InstagramShare'],
  ['postShareToTikTok', 'TikTokShare'],
]);

const getTargetRoute = ({ entityId, entityType, type }: PushNotificationData) => {
  if (entityType === 'conversation') {
    return [{ name: 'ConversationDetail', params: { conversationId: entityId } }];
  }
  if (entityType === 'publishPost') {
    return [{ name: SHARE_ROUTES.get(type ?? '') ?? 'PostDetail', params: { postId: entityId } }];
  }
  return [];
};

/** The screens that an opened notification leads to, its space's dashboard beneath. */
export const getNotificationState = (data: PushNotificationData) => {
  const { spaceId, entityId, entityType } = data;
  if (!entityType || !isSafeId(spaceId) || !isSafeId(entityId)) return undefined;
  const routes = [{ name: 'Dashboard' }, ...getTargetRoute(data)];
  return { routes: [{ name: 'SpaceHome' as const, params: { spaceId }, state: { routes } }] };
};
