import {
  catchError,
  EMPTY,
  filter,
  first,
  mergeMap,
  NEVER,
  type Observable,
  of,
  retry,
  switchMap,
  takeUntil,
  throwError,
  timer,
  withLatestFrom,
} from 'rxjs';
import { type ApiError, isNotFound } from '@/api/http/ApiError';
import type { ProjectApiService } from '@/api/projectServices';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { PublishPost } from '@/shared/records/publishPost';
import { DATE_FORMAT, dayjs } from '@/shared/utils/dayjs';
import type { ActionOf, StoreAction } from '@/store/core/actions';
import { type EntityMap, entityOf } from '@/store/core/entityAdapter';
import { whenSpaceEnds } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import type { PusherService } from '@/store/core/realtime/PusherService';
import { read, whileLoading } from '@/store/core/requests';
import { plannerPostsActions } from '@/store/publish/plannerPosts/actions';
import { plannerPostsUtils } from '@/store/publish/plannerPosts/plannerPostsUtils';
import { markMissing } from '@/store/publish/plannerViews/pages';
import { whenBehind } from '@/store/publish/plannerViews/whenBehind';
import { projectSectionsActions } from './actions';
import { isPostSectionEntity, type ProjectSectionEntity } from './sectionEntities';

const { fetchSectionPosts, stateLoaded, stateLoading } = projectSectionsActions;

type Request = ActionOf<typeof fetchSectionPosts>;

const toDay = (date: string) => dayjs(date).format(DATE_FORMAT);

type Sections = EntityMap<ProjectSectionEntity>;

/** The posts, and what was shown before. */
const ask = (
  projectApi: ProjectApiService,
  sections$: Observable<Sections>,
  { payload }: Request,
): Observable<[PublishPost[], Sections]> => {
  const { sectionId, startDate, endDate, timezone } = payload;
  const days = { startDate: toDay(startDate), endDate: toDay(endDate), timezone };
  return projectApi.getSectionPosts(sectionId, days).pipe(withLatestFrom(sections$));
};

const toResults = (
  [posts, sections]: [PublishPost[], Sections],
  succeed: (section: ActionOf<typeof fetchSectionPosts.success>['payload']) => StoreAction,
  { payload: { sectionId, projectId, type } }: Request,
) => {
  const { mediasAction, entities } = plannerPostsUtils.extractMediasActionForPosts(posts);
  const shown = entityOf(sections, sectionId);
  return [
    markMissing(isPostSectionEntity(shown) ? shown.entityIds : [], posts),
    mediasAction ?? undefined,
    plannerPostsActions.upsertMany(entities),
    succeed({ id: sectionId, projectId, type, entityIds: posts.map(({ id }) => id) }),
    stateLoaded(true),
  ];
};

/** The posts in a project's calendar. */
export const sectionPostsEpics = {
  /** The latest request wins, whatever its section: only one is shown. */
  fetchSectionPosts: (
    action$: Action$,
    projectApi: ProjectApiService,
    mediasEnd$: Observable<unknown> = NEVER,
    sections$: Observable<Sections> = of({}),
  ) => {
    const readPosts = read(action$, fetchSectionPosts, (request) => ask(projectApi, sections$, request), {
      results: toResults,
    });
    return action$.pipe(
      isOfType(fetchSectionPosts),
      switchMap((request) =>
        // An answer after a change of space harms nobody: it belongs to a section that only its own space has.
        whileLoading(stateLoading, readPosts(request), { cutShort$: mediasEnd$, until: NEVER }),
      ),
    );
  },

  /** Reads the shown section again as it was last asked for. Its posts stay in place until then. */
  catchUp: (
    action$: Action$,
    spaceId$: Observable<string | undefined>,
    shownSectionId$: Observable<string | undefined>,
    projectApi: ProjectApiService,
    sections$: Observable<Sections>,
    isLoading$: Observable<boolean | undefined>,
    pusher: PusherService | undefined,
  ): Observable<StoreAction> =>
    whenBehind(action$, spaceId$, pusher).pipe(
      withLatestFrom(action$.pipe(isOfType(fetchSectionPosts)), shownSectionId$),
      filter(([, { payload }, sectionId]) => payload.sectionId === sectionId),
      switchMap(([, request]) =>
        isLoading$.pipe(
          // A slow answer to what was asked before would take the place of the new one.
          first((isLoading) => !isLoading),
          switchMap(() => ask(projectApi, sections$, request)),
          retry({
            count: 5,
            delay: (error: ApiError) =>
              isNotFound(error) ? throwError(() => error) : timer(CommonConstants.API_SYNC_DELAY),
          }),
          mergeMap((answer) =>
            toResults(answer, (section) => fetchSectionPosts.success(section, request), request),
          ),
          filter((action) => action !== undefined),
          // Whoever asks for a section meanwhile gets it as it is now.
          takeUntil(action$.pipe(isOfType(fetchSectionPosts))),
          takeUntil(whenSpaceEnds(action$)),
          catchError((error: ApiError) =>
            isNotFound(error) ? of(fetchSectionPosts.fail(error, request)) : EMPTY,
          ),
        ),
      ),
    ),
};
