import type { SharedLink } from '@/shared/records/sharedLink';
import { dayjs } from '@/shared/utils/dayjs';
import {
  adjustMbByBytes,
  decimalMbToBytes,
  getPostSharedLinkExpireAt,
  hasSharedLinkExpiry,
  isSharedLinkExpired,
  sharedLinkFormInnerToOuter,
  sharedLinkFormOuterToInner,
} from './sharedLinks';

const createdAt = '2027-02-01T12:00:00.000Z';
const after = (days: number) => dayjs(createdAt).add(days, 'day').toISOString();

it.each([
  [null, 60],
  [after(30), 30],
  [after(90), 60],
])('a link to a post that should end at %s ends after %d days', (expireAt, days) => {
  expect(getPostSharedLinkExpireAt({ createdAt, expireAt }).toISOString()).toBe(after(days));
});

it.each<[string, Partial<SharedLink>, boolean, boolean]>([
  ['a post, at the very end', { type: 'publishPost', createdAt }, true, true],
  ['a post made later', { type: 'postGroup', createdAt: after(1) }, true, false],
  ['a project without an end', { type: 'project', createdAt, expireAt: null }, false, false],
  ['a project, at the very end', { type: 'project', createdAt, expireAt: after(60) }, true, true],
])('a link to %s', (_why, link, hasExpiry, isExpired) => {
  jest.useFakeTimers({ now: new Date(after(60)) });
  expect([hasSharedLinkExpiry(link as SharedLink), isSharedLinkExpired(link as SharedLink)]).toEqual([
    hasExpiry,
    isExpired,
  ]);
  jest.useRealTimers();
});

it('counts the upload allowance to the byte', () => {
  expect([1.5, 0.0000005].map(decimalMbToBytes)).toEqual([1_500_000, 1]);
  expect(adjustMbByBytes(5, -1_500_000)).toBe(3.5);
  expect(adjustMbByBytes(0.1, 200_000)).toBe(0.3);
  expect(adjustMbByBytes(5, 0.5)).toBe(5.000001);
});

it('gives a form the block of its type, and sends no other', () => {
  const link = { type: 'channelManage' as const, project: { sections: [] }, authzRequired: true };
  const inner = sharedLinkFormOuterToInner(link);
  const channelManage = { channels: [], allowedSocialNetworks: [] };
  expect(inner).toEqual({
    type: 'channelManage',
    authzRequired: true,
    reportDashboard: null,
    publishCalendar: null,
    project: null,
    channelManage,
  });
  expect(sharedLinkFormInnerToOuter(inner)).toStrictEqual({
    type: 'channelManage',
    authzRequired: true,
    channelManage,
  });
  expect(sharedLinkFormInnerToOuter()).toMatchObject({ reportDashboard: { dateRange: null } });
  expect(sharedLinkFormOuterToInner({ type: 'other' as never })).toBeUndefined();
});
