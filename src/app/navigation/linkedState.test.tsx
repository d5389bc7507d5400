import { getLinkedState } from './linkedState';
import { getNotificationState } from './notificationState';

interface State {
  routes: { name: string; params?: object; state?: State }[];
}

/** "SpaceHome{spaceId:s1} > Dashboard, PostDetail{postId:p1}" */
const print = (state?: State): string =>
  (state?.routes ?? [])
    .map(({ name, params, state: nested }) => {
      const fields = Object.entries(params ?? {}).map(([key, value]) => `${key}:${value}`);
      return name + (fields.length > 0 ? `{${fields}}` : '') + (nested ? ` > ${print(nested)}` : '');
    })
    .join(', ');

describe('links', () => {
  it.each([
    ['user', 'UserLogin'],
    ['user/login?mail=a%40b.co', 'UserLogin > Login{mail:a@b.co}'],
    ['user/forgot-password?mail=x', 'UserLogin > Login, ForgotPassword{mail:x}'],
    ['user/get-sign-in-link', 'UserLogin > Login, GetSigninLink'],
    ['user/sso-login', 'UserLogin > Login, SSOLogin'],
    [
      'magic_login?user=u&hash=h%2B1&expires=9&isMobile=1',
      'UserLogin > Login{user:u,hash:h+1,expires:9,isMobile:1}',
    ],
    ['/token_login?tokenId=t', 'UserLogin > Login{tokenId:t}'],
    ['s1/dashboard', 'SpaceHome{spaceId:s1} > Dashboard'],
    [
      's1/dashboard/engage',
      'SpaceHome{spaceId:s1} > Dashboard > ConversationListTab{folderType:undefined,folderId:undefined}',
    ],
    ['s1/dashboard/publish', 'SpaceHome{spaceId:s1} > Dashboard > ConversationListTab, PlannerTab'],
    [
      's1/dashboard/engage/inbox/f1',
      'SpaceHome{spaceId:s1} > Dashboard > ConversationListTab{folderType:inbox,folderId:f1}',
    ],
    ['s1/compose', 'SpaceHome{spaceId:s1} > Dashboard, Compose'],
    ['s1/conversations/c1', 'SpaceHome{spaceId:s1} > Dashboard, ConversationDetail{conversationId:c1}'],
    ['s1/contacts/k1', 'SpaceHome{spaceId:s1} > Dashboard, ContactDetail{contactId:k1}'],
    [
      's1/contacts/k1/conversations',
      'SpaceHome{spaceId:s1} > Dashboard, ContactConversationsList{contactId:k1}',
    ],
    ['s1/posts/p1', 'SpaceHome{spaceId:s1} > Dashboard, PostDetail{postId:p1}'],
    ['s1/posts/p1/instagram-share', 'SpaceHome{spaceId:s1} > Dashboard, InstagramShare{postId:p1}'],
    ['s1/posts/p1/tiktok-share', 'SpaceHome{spaceId:s1} > Dashboard, TikTokShare{postId:p1}'],
    ['s1/gallery', 'SpaceHome{spaceId:s1} > Dashboard, Gallery'],
    ['no-space', 'NoSpaceFound'],
  ])('%s', (link, screens) => expect(print(getLinkedState(link))).toBe(screens));

  it.each([
    [
      'an address for the web view',
      'user/sso-login-url?uri=https://evil.example',
      'UserLogin > Login, SSOLogin',
    ],
    ['the word that it was wanted', 'token_login?tokenId=t&isFromSso=true', 'UserLogin > Login{tokenId:t}'],
    [
      'fields that the screen would take for records',
      's1/compose?mode=postId&param=p1&backAction=x',
      'SpaceHome{spaceId:s1} > Dashboard, Compose',
    ],
    ['media of somebody else', 's1/gallery?media=x', 'SpaceHome{spaceId:s1} > Dashboard, Gallery'],
    [
      'an id replaced by the query',
      's1/posts/p1?postId=p2',
      'SpaceHome{spaceId:s1} > Dashboard, PostDetail{postId:p1}',
    ],
    ['an id that leaves its segment', 's1/posts/..%2Fpublish_posts%2Fp1%2Fapprove%3Fx=', ''],
    ['an id that climbs', 's1/conversations/..', ''],
    ['a sign-in path as a space', 'user/posts/p1', ''],
    ['a sign-in word further back', 's1/magic_login', ''],
  ])('lets no link bring %s', (_what, link, screens) => expect(print(getLinkedState(link))).toBe(screens));
});

describe('notifications', () => {
  const share = { spaceId: 's1', entityId: 'p1', entityType: 'publishPost' };
  it.each([
    [{ ...share, type: 'postShareToTikTok' }, 'SpaceHome{spaceId:s1} > Dashboard, TikTokShare{postId:p1}'],
    [
      { ...share, type: 'postShareToInstagram' },
      'SpaceHome{spaceId:s1} > Dashboard, InstagramShare{postId:p1}',
    ],
    [{ ...share, type: 'constructor' }, 'SpaceHome{spaceId:s1} > Dashboard, PostDetail{postId:p1}'],
    [
      { ...share, entityType: 'conversation', type: 'postShareToTikTok' },
      'SpaceHome{spaceId:s1} > Dashboard, ConversationDetail{conversationId:p1}',
    ],
    [{ ...share, entityType: 'task' }, 'SpaceHome{spaceId:s1} > Dashboard'],
    [{ ...share, spaceId: undefined }, ''],
    [{ ...share, entityId: '../p2' }, ''],
  ])('%j', (data, screens) => expect(print(getNotificationState(data))).toBe(screens));
});
