import type { PublishPost } from '@/shared/records/publishPost';
import { canBoostPost, canPostSuggestEdits, hasPostPermission } from './postPermissions';

const post = (id: string, fields: Partial<PublishPost> = {}): PublishPost => ({
  id,
  type: 'post',
  ...fields,
});

it('lets members do what their channels allow, and admins everything', () => {
  const channel = { id: 'c1', type: 'fb_ig_business', network: 'instagram' } as PublishPost['channel'];
  const permissions = { c1: ['POST_APPROVE' as const] };
  expect(hasPostPermission(channel, {}, 'POST_APPROVE', permissions)).toBe(true);
  expect(hasPostPermission(channel, null, 'POST_CREATE', permissions)).toBe(false);
  expect(canBoostPost({ channel, state: 'SENT' }, { isAdmin: true }, undefined)).toBe(true);
  expect(canBoostPost({ channel, state: 'SCHEDULED' }, { isAdmin: true }, undefined)).toBe(false);
  const waiting = post('w', { state: 'APPROVAL', permission: { canApprove: true } });
  expect(canPostSuggestEdits(waiting)).toBe(true);
  expect(canPostSuggestEdits({ ...waiting, permission: { canApprove: true, canSuggest: false } })).toBe(
    false,
  );
  expect(canPostSuggestEdits({ ...waiting, scheduleTimeHasPassed: true })).toBe(false);
});
