import { ApiError } from '@/api/http/ApiError';
import type { StoreAction } from '../core/actions';
import { macrosActions } from '../engage/macros/actions';
import { categoriesActions } from '../publish/categories/actions';
import { rejectionReasonsActions } from '../publish/rejectionReasons/actions';
import { urlShortnerDomainsActions } from '../publish/urlShortnerDomains/actions';
import { organizationsActions } from '../workspace/organizations/actions';
import { organizationSelectors } from '../workspace/organizations/slice';
import { spacesActions } from '../workspace/spaces/actions';
import { epicBindings } from './rootEpic';
import { createTestWorkspace } from './workspaceForTests';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const offline = new ApiError(new Error('offline'));

const spaces = [
  { id: 'a', name: 'A', organizationId: 'o' },
  { id: 'a2', name: 'A 2', organizationId: 'o' },
];

it.each([
  ['the membership', 'SpaceApiService.getSpaceMembership'],
  ['the settings', 'SpaceApiService.getSpaceSettings'],
  ['the permissions', 'SpaceApiService.getProfilePublishPermissions'],
  ["the organization's settings", 'OrganizationApiService.fetchSettings'],
  ['members', 'SpaceMemberApiService.getOrgMembers'],
  ['groups', 'SpaceUserGroupApiService.getOrgUserGroups'],
  ['channels', 'SocialProfileApiService.getOrganizationProfiles'],
  ['channel groups', 'SocialProfileGroupApiService.getProfileGroups'],
  ['tags', 'TagApiService.getTags'],
  ['approval workflows', 'MessageApprovalWorkflowApiService.getOrgWorkflows'],
  ["the organizations' names", 'OrganizationApiService.getOrganizations'],
])('%s that could not be read are asked for again until they come', (_what, request) => {
  const { dispatch, refuse, answer, comeBack, sentCount, waiting, stop } = createTestWorkspace(epicBindings);
  dispatch(
    spacesActions.setAll(spaces),
    spacesActions.setCurrentItemId('a'),
    organizationsActions.fetchItems(),
  );
  const passes = (time: number) => {
    const before = sentCount(request);
    jest.advanceTimersByTime(time);
    return sentCount(request) - before;
  };
  const own = waiting(request)[0];

  refuse(request, offline);
  expect([passes(1_999), passes(1)]).toEqual([0, 1]);
  // An empty body with a status of success.
  answer(request, undefined);
  expect([passes(3_999), passes(1)]).toEqual([0, 1]);
  refuse(request, offline);
  comeBack();
  expect(waiting(request)).toEqual([own]);
  refuse(request, offline);
  dispatch(spacesActions.setCurrentItemId('a2'));
  expect(waiting(request)).toHaveLength(1);

  refuse(request, Object.assign(new ApiError(new Error('not allowed')), { httpStatusCode: 403 }));
  expect([passes(299_999), passes(1)]).toEqual([0, 1]);

  answer(request, request.includes('getOrganizationProfiles') ? { data: [] } : []);
  expect(passes(600_000)).toBe(0);
  stop();
});

it('an organization has its own settings although those of the one before could not be read', () => {
  const SETTINGS = 'OrganizationApiService.fetchSettings';
  const { dispatch, refuse, answer, read, stop } = createTestWorkspace(epicBindings);
  dispatch(spacesActions.setAll([...spaces, { id: 'b', name: 'B', organizationId: 'p' }]));
  dispatch(spacesActions.setCurrentItemId('a'));
  refuse(SETTINGS, offline);
  dispatch(spacesActions.setCurrentItemId('b'));
  answer(SETTINGS, { restrictMobileAccess: true });
  expect(read(organizationSelectors.restrictMobileAccess)).toBe(true);
  stop();
});

it.each<[string, string, (spaceId: string) => StoreAction]>([
  ['macros', 'MacrosApiService.fetchItems', macrosActions.fetchItems],
  ['categories', 'CategoryApiService.getCategories', categoriesActions.fetchItems],
  [
    'domains of short links',
    'SpaceApiService.getShortenDomains',
    (spaceId) => urlShortnerDomainsActions.fetchItems({ spaceId }),
  ],
  [
    'reasons for a rejection',
    'RejectionReasonApiService.getOrgReasons',
    () => rejectionReasonsActions.fetchActiveSpaceItems(),
  ],
])('%s are asked for again while their space is the current one', (_what, request, fetch) => {
  const { dispatch, refuse, sentCount, stop } = createTestWorkspace(epicBindings);
  dispatch(spacesActions.setAll(spaces), spacesActions.setCurrentItemId('a'), fetch('a'));
  refuse(request, offline);
  jest.advanceTimersByTime(2_000);
  expect(sentCount(request)).toBe(2);
  refuse(request, offline);
  dispatch(spacesActions.setCurrentItemId('a2'));
  jest.advanceTimersByTime(600_000);
  expect(sentCount(request)).toBe(2);
  stop();
});
