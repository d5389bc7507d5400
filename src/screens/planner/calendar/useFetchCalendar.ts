import { useCallback, useEffect, useRef, useState } from 'react';
import { filter } from 'rxjs';
import type { StoreAction } from '@/store/core/actions';
import { useActions, useAppDispatch, useAppSelector, useSelectorFor } from '@/store/core/hooks';
import { isOfType } from '@/store/core/operators';
import { projectSectionsActions } from '@/store/projects/projectSections/actions';
import { projectSectionsSelectors } from '@/store/projects/projectSections/slice';
import { projectsSelectors } from '@/store/projects/projects/slice';
import { plannerViewsActions } from '@/store/publish/plannerViews/actions';
import { plannerViewsSelectors } from '@/store/publish/plannerViews/slice';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { toCalendarRequest } from './calendarRequest';
import type { PlannerDisplayRange } from './plannerRange';

const { fetchSectionPosts } = projectSectionsActions;
const { fetchAllPosts, fetchPostsByView } = plannerViewsActions;

/** Asks for the posts of the calendar whenever it shows others, and once more when a request ended without an answer. */
export const useFetchCalendar = (range: PlannerDisplayRange, timezone: string) => {
  const dispatch = useAppDispatch();
  const action$ = useActions();
  const spaceId = useAppSelector(spacesSelectors.currentItemId);
  const viewId = useAppSelector(plannerViewsSelectors.currentItemId);
  const isViewLoaded = useAppSelector(plannerViewsSelectors.currentItem)?.loaded ?? false;
  const isLoadingViews = useAppSelector(plannerViewsSelectors.stateLoading);
  const projectId = useAppSelector(projectsSelectors.currentItemId);
  const sectionId = useAppSelector(projectsSelectors.currentSectionId);
  const section = useAppSelector(projectsSelectors.currentSection);
  const isSectionLoaded = useSelectorFor(() => projectSectionsSelectors.loadedById(sectionId), [sectionId]);
  const isLoadingSections = useAppSelector(projectSectionsSelectors.stateLoading);
  const plannerPostsLoading = sectionId ? isLoadingSections : isLoadingViews;
  const isLoaded = projectId ? isSectionLoaded : isViewLoaded;

  const ownRequest = useRef<StoreAction>(undefined);
  const [hasFailed, setFailed] = useState(false);
  const latestHasFailed = useRef(false);
  const noteFailure = useCallback((now: boolean) => {
    // At once: what follows in the same instant must not ask again.
    latestHasFailed.current = now;
    setFailed(now);
  }, []);
  useEffect(() => {
    // A failure of what was shown before says nothing about the posts that are shown now.
    const failures = action$
      .pipe(
        isOfType([fetchAllPosts.fail, fetchSectionPosts.fail]),
        filter(({ meta }) => meta === ownRequest.current),
      )
      .subscribe(() => noteFailure(true));
    return () => failures.unsubscribe();
  }, [action$, noteFailure]);

  const fetch = useCallback(() => {
    if (!spaceId) return;
    const context = {
      spaceId,
      timezone,
      viewId,
      projectId,
      sectionId: section?.id,
      sectionType: section?.type,
    };
    const request = toCalendarRequest(context, range);
    ownRequest.current = request;
    noteFailure(false);
    if (request) dispatch(request);
    else if (viewId && !projectId) dispatch(fetchPostsByView({}));
  }, [dispatch, noteFailure, projectId, range, section, spaceId, timezone, viewId]);

  const askedWith = useRef<() => void>(undefined);
  useEffect(() => {
    if (askedWith.current === fetch && (plannerPostsLoading || isLoaded || latestHasFailed.current)) return;
    askedWith.current = fetch;
    fetch();
  }, [fetch, isLoaded, plannerPostsLoading]);

  // The posts may have come by another request since.
  return { plannerPostsLoading, hasFailed: hasFailed && !isLoaded, tryAgain: fetch };
};
