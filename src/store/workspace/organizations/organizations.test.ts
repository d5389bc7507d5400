import { ApiError } from '@/api/http/ApiError';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { spacesActions } from '../spaces/actions';
import { organizationsActions } from './actions';
import { organizationSelectors, organizationsEpicBindings } from './slice';

const READ = 'OrganizationApiService.fetchSettings';
const { setCurrentItemId } = spacesActions;

const createWorkspace = () => {
  const workspace = createTestWorkspace({ organizations: organizationsEpicBindings });
  workspace.dispatch(
    spacesActions.setAll([
      { id: 'a1', name: 'A one', organizationId: 'a' },
      { id: 'a2', name: 'A two', organizationId: 'a' },
      { id: 'b1', name: 'B one', organizationId: 'b' },
    ]),
  );
  return workspace;
};

it('follows the current space, and reads the settings once for each organization', () => {
  const { dispatch, answer, read, waiting, sentCount } = createWorkspace();
  dispatch(setCurrentItemId('a1'));
  expect(read(organizationSelectors.publishReviewersEnabled)).toBeNull();
  answer(READ, { restrictMobileAccess: true });
  expect(read(organizationSelectors.publishReviewersEnabled)).toBe(false);
  dispatch(setCurrentItemId('a2'), setCurrentItemId('unknown'), setCurrentItemId());
  expect(sentCount(READ)).toBe(1);
  expect(read(organizationSelectors.restrictMobileAccess)).toBe(true);

  dispatch(setCurrentItemId('b1'), setCurrentItemId('a1'), setCurrentItemId('b1'));
  expect(waiting(READ)).toEqual([['b']]);
  expect(read(organizationSelectors.restrictMobileAccess)).toBe(false);
});

it('knows no policy once the settings were refused', () => {
  const { dispatch, refuse, read } = createWorkspace();
  dispatch(setCurrentItemId('a1'));
  refuse(READ, new ApiError(new Error('offline')));
  expect(read(organizationSelectors.publishReviewersEnabled)).toBe(false);
  expect(read(organizationSelectors.areSettingsKnown)).toBe(false);
});

it("never takes another organization's policy for the current one", () => {
  const { dispatch, answer, read } = createWorkspace();
  dispatch(setCurrentItemId('a1'));
  answer(READ, { compliances: { hipaa: true } });
  dispatch(organizationsActions.updateSettings({ id: 'b', settings: {} }));
  answer('OrganizationApiService.updateSettings', {});
  expect(read(organizationSelectors.isHipaaCompliant)).toBe(true);
});

it('keeps organizations that a later list lacks', () => {
  const { dispatch, answer, read } = createWorkspace();
  dispatch(organizationsActions.upsertOne({ id: 'x', name: 'Old', isOwner: true }));
  dispatch(organizationsActions.fetchItems());
  answer('OrganizationApiService.getOrganizations', [{ id: 'a', name: 'A' }]);
  expect(read(organizationSelectors.ids)).toEqual(['x', 'a']);
  expect(read(organizationSelectors.ownedOrganizations)).toHaveLength(1);
});
