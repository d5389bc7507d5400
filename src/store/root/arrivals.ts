import { EMPTY, map, merge, NEVER, type Observable, switchMap, take, timer } from 'rxjs';
import { isDeniedApiError } from '@/api/http/ApiError';
import { pauseAfter } from '@/shared/utils/pauseAfter';
import type { ActionCreator, RequestCreator, StoreAction } from '../core/actions';
import { organizationEntityActions, spaceEndActions, workspaceEndActions } from '../core/contextActions';
import type { Epic } from '../core/epicMiddleware';
import { type Action$, isOfType } from '../core/operators';
import { inboxConversationsActions } from '../engage/inboxConversations/actions';
import { macrosActions } from '../engage/macros/actions';
import { navFoldersActions } from '../engage/navFolders/actions';
import { approvalWorkflowsActions } from '../publish/approvalWorkflows/actions';
import { categoriesActions } from '../publish/categories/actions';
import { rejectionReasonsActions } from '../publish/rejectionReasons/actions';
import { urlShortnerDomainsActions } from '../publish/urlShortnerDomains/actions';
import { membersActions } from '../workspace/members/actions';
import { organizationsActions } from '../workspace/organizations/actions';
import { profileGroupsActions } from '../workspace/profileGroups/actions';
import { profilesActions } from '../workspace/profiles/actions';
import { spacesActions } from '../workspace/spaces/actions';
import { tagsActions } from '../workspace/tags/actions';
import { userGroupsActions } from '../workspace/userGroups/actions';

/** A right that is missing may be given, but not within seconds. */
const PAUSE_AFTER_DENIAL_MS = 300_000;

/** Asks again for what a start action asked for. */
const repeat =
  (request: RequestCreator) =>
  ({ payload, meta }: StoreAction) =>
    // A restart is of its own moment.
    request(payload, meta?.collectionRestart ? undefined : meta);

/** The choice of the space may have asked for these, so they are asked for by the space's id. */
const repeatForSpace =
  (request: RequestCreator) =>
  ({ payload }: StoreAction<{ id?: string }>) =>
    request(payload.id);

const askAgain = (
  action$: Action$,
  request: RequestCreator,
  again: (start: StoreAction) => StoreAction,
  ends: readonly ActionCreator[],
  hurry$: Observable<unknown>,
) => {
  let failures = 0;
  return action$.pipe(
    isOfType([request, request.success, request.fail, ...ends]),
    switchMap((action: StoreAction) => {
      const hasFailed = action.type === request.fail.type;
      if (hasFailed) failures += 1;
      else if (action.type !== request.type) failures = 0;
      if (!hasFailed || !action.meta) return EMPTY;
      const pause = isDeniedApiError(action.payload) ? PAUSE_AFTER_DENIAL_MS : pauseAfter(failures);
      return merge(timer(pause), hurry$).pipe(
        take(1),
        map(() => again(action.meta)),
      );
    }),
  );
};

/**
 * Whatever a space or an organization needs arrives in the end: what failed is asked for again after pauses
 * that grow, at once when the network returns, and at a new choice of the space.
 */
const keepAsking: Epic = (action$, _state$, { comeback$ = NEVER }) => {
  const chosen$ = action$.pipe(isOfType(spacesActions.setCurrentItemId));
  const ofSpace = [
    spacesActions.fetchMembership,
    spacesActions.fetchPermissions,
    spacesActions.fetchSettings,
  ];
  const ofOrganization = [
    membersActions.fetchItems,
    userGroupsActions.fetchItems,
    profilesActions.fetchItems,
    profileGroupsActions.fetchItems,
    tagsActions.fetchItems,
    organizationsActions.fetchItems,
    approvalWorkflowsActions.fetchItems,
  ];
  const whileInOrganization = (request: RequestCreator, again: (start: StoreAction) => StoreAction) =>
    askAgain(
      action$,
      request,
      again,
      [organizationEntityActions.setCurrentItemId, ...workspaceEndActions],
      merge(comeback$, chosen$),
    );
  return merge(
    askAgain(
      action$,
      inboxConversationsActions.fetchItems,
      ({ payload }) => inboxConversationsActions.fetchItems(payload, { isRepeated: true }),
      [
        inboxConversationsActions.clear,
        inboxConversationsActions.updateQuery,
        navFoldersActions.setCurrentItemId,
        ...spaceEndActions,
      ],
      comeback$,
    ),
    ...ofSpace.map((request) =>
      // A choice of the space asks for them by itself.
      askAgain(action$, request, repeatForSpace(request), spaceEndActions, comeback$),
    ),
    // A page asks for these, for the space in which it is open.
    ...[
      macrosActions.fetchItems,
      categoriesActions.fetchItems,
      urlShortnerDomainsActions.fetchItems,
      rejectionReasonsActions.fetchSpaceItems,
    ].map((request) => askAgain(action$, request, repeat(request), spaceEndActions, comeback$)),
    ...ofOrganization.map((request) => whileInOrganization(request, repeat(request))),
    // They are always those of the current organization, which may be another one by then.
    whileInOrganization(organizationsActions.fetchSettings, () => organizationsActions.fetchSettings()),
  );
};

export const arrivalsEpicBindings = { keepAsking };
