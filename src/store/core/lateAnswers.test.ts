/*
 * Plays one late answer per slice against a test workspace: it must be stored while its
 * organization is current, and must leave no trace once another has been chosen. A table gives,
 * for a slice, the request, the answer and perhaps a start action, or a sentence saying why there
 * is no case. The cases come from that table, and one run without a switch and one with it are
 * compared by looking for the mark "late" in the slice's state.
 */
import { entityStoriesActions } from '../workspace/entityStories/actions';
import { entityTaggingsActions } from '../workspace/entityTaggings/actions';
import { entityWatchersActions } from '../workspace/entityWatchers/actions';
import { spacesActions } from '../workspace/spaces/actions';
import { createTestWorkspace } from '../workspace/workspaceForTests';
import type { StoreAction } from './actions';
import { epicBindings } from './rootEpic';
import { type RootState, sliceReducers } from './rootReducer';

jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);

type SliceName = keyof RootState;

interface LateAnswer {
  /** What asks for it; absent where choosing a space does. */
  start?: StoreAction;
  /**
   * The name by which the test workspace lists and answers the open request.
   */
  request: string;
  /**
   * Has to carry "late" in a part that the slice stores, or the run without a switch fails.
   */
  answer: unknown;
}

/** "late" marks what belongs to organization "o1" and its space "a". */
const ofOrganization = { id: 'late', organizationId: 'o1', spaceIds: null };
/**
 * Both the story and its actor carry the mark, so one answer serves the slices that keep either of
 * them.
 */
const story = { id: 'late', type: 'commentAdded', entity: 'e1', actor: { id: 'late' } };
const feed = {
  start: entityStoriesActions.fetchItem('e1'),
  request: 'EntityApiService.getEntityStories',
  answer: [story],
};

/**
 * The type demands an entry for each slice; a string instead of an answer yields no case below.
 */
const LATE_ANSWERS: Record<SliceName, LateAnswer | string> = {
  user: 'is the member, whatever the space',
  actors: feed,
  createdBys: {
    request: 'SocialProfileApiService.getOrganizationProfiles',
    answer: { data: [{ ...ofOrganization, createdBy: { id: 'late' } }], meta: {} },
  },
  entityStories: feed,
  entityWatchers: {
    start: entityWatchersActions.fetchItems('e1'),
    request: 'EntityApiService.getWatchers',
    answer: ['late'],
  },
  entityTaggings: {
    start: entityTaggingsActions.fetchItem('e1'),
    request: 'EntityApiService.getTags',
    answer: [{ tagId: 'late' }],
  },
  members: {
    request: 'SpaceMemberApiService.getOrgMembers',
    answer: [{ organizationId: 'o1', user: { id: 'late' } }],
  },
  onlineMembers: 'is fed by the channel of the space, which has tests of its own',
  profileGroups: { request: 'SocialProfileGroupApiService.getProfileGroups', answer: [ofOrganization] },
  profiles: {
    request: 'SocialProfileApiService.getOrganizationProfiles',
    answer: { data: [ofOrganization], meta: {} },
  },
  spacePrefs: 'asks nobody',
  spaces: { request: 'SpaceApiService.getSpaceMembership', answer: { spaceId: 'late' } },
  stories: feed,
  tags: { request: 'TagApiService.getTags', answer: [ofOrganization] },
  translate: 'is the same text everywhere',
  userGroups: { request: 'SpaceUserGroupApiService.getOrgUserGroups', answer: [ofOrganization] },
  organizations: { request: 'OrganizationApiService.fetchSettings', answer: { late: true } },
};

it('tells for every mounted slice how a late answer could reach it', () => {
  // Compares the order too: a new slice goes at the same place here as among the reducers.
  expect(Object.keys(LATE_ANSWERS)).toEqual(Object.keys(sliceReducers));
});

/**
 * The spaces lie in different organizations, so choosing "b" after "a" changes the organization as
 * well.
 */
const spaces = [
  { id: 'a', name: 'A', organizationId: 'o1' },
  { id: 'b', name: 'B', organizationId: 'o2' },
];

const cases = Object.entries(LATE_ANSWERS).flatMap(([slice, late]) =>
  typeof late === 'string' ? [] : [[slice as SliceName, late] as const],
);

it.each(cases)('%s takes an answer in time, and none of an organization that was left', (slice, late) => {
  const landsAfter = (...switches: StoreAction[]) => {
    const { dispatch, state, waiting, answer, stop } = createTestWorkspace(epicBindings);
    dispatch(spacesActions.setAll(spaces), spacesActions.setCurrentItemId('a'));
    if (late.start) dispatch(late.start);
    const [own] = waiting(late.request);
    // Without switches this dispatches nothing, and the request is simply answered.
    dispatch(...switches);
    // The new organization may have asked the same; its request is not the one that answers here.
    if (waiting(late.request).includes(own)) answer(late.request, late.answer);
    stop();
    // Searches keys as well as values: the organizations' answer has its mark in a key.
    return JSON.stringify(state()[slice]).includes('late');
  };
  // Guards the next expectation, which a request that was never sent would also meet.
  expect(landsAfter()).toBe(true);
  expect(landsAfter(spacesActions.setCurrentItemId('b'))).toBe(false);
});
