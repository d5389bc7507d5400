import {
  getPostGroupCustomFields,
  getPostGroupDisplayStatus,
  getPostGroupSchedulerInstants,
  getPostGroupSyncPhase,
  resolvePostGroupCapabilities,
  toPostGroupApprovalInbound,
} from './postGroups';

const [one, two] = ['2027-03-01T12:00:00.000Z', '2027-03-02T12:00:00.000Z'];

it.each([
  [{ publishingDates: [one!, two!] }, { scheduled: one, additionalTimes: [two] }],
  [
    { publishingDates: [], deliveryAt: one },
    { scheduled: null, additionalTimes: [] },
  ],
  [{ deliveryAt: one }, { scheduled: one, additionalTimes: [] }],
  [null, { scheduled: null, additionalTimes: [] }],
])('the times of a channel in a group: %j', (scheduler, instants) => {
  expect(getPostGroupSchedulerInstants(scheduler)).toEqual(instants);
});

it('reads a group as the service means it', () => {
  const rights = { canEdit: true, canApprove: true, canDelete: true, canRecall: true, canPartialEdit: true };
  const allowed = (group: object) =>
    Object.entries(resolvePostGroupCapabilities(group)).flatMap(([name, may]) => (may ? [name] : []));
  expect(allowed({ canApprove: true })).toEqual([
    'canView',
    'canApprove',
    'canReject',
    'canManageChildren',
    'canViewInsights',
  ]);
  expect(allowed({ ...rights, isDeleted: true })).toEqual(['canView', 'canViewInsights']);
  expect(getPostGroupDisplayStatus({ isDraft: true, state: 'APPROVAL' })).toBe('draft');
  expect([[], undefined, { f1: 'x' }].map(getPostGroupCustomFields)).toEqual([null, null, { f1: 'x' }]);
  expect(toPostGroupApprovalInbound({ type: 'USERS', users: ['u'] })).toBeNull();
  expect(getPostGroupSyncPhase({ observed: null, current: '2' })).toBe('current');
  expect(getPostGroupSyncPhase({ observed: '1', current: '2' })).toBe('reconciling');
});
