import { useCallback, useMemo, useRef, useSyncExternalStore } from 'react';
import { catchError, forkJoin, type Observable, of, throwError } from 'rxjs';
import type { ApiError } from '@/api/http/ApiError';
import { isNotFound, isUnavailableApiError } from '@/api/http/ApiError';
import { drafts } from '@/core/drafts/drafts';
import { useIsPageInFront } from '@/core/hooks/useIsPageInFront';
import { useIntl } from '@/i18n/useIntl';
import type { PostDecision } from '@/shared/records/postDecision';
import type { PublishPost } from '@/shared/records/publishPost';
import { isSameVersion } from '@/shared/utils/posts/postVersion';
import type { RequestCreator } from '@/store/core/actions';
import { useAppSelector, useAppStore, useSelectorFor, useStoreRequest } from '@/store/core/hooks';
import { plannerPostsActions } from '@/store/publish/plannerPosts/actions';
import { plannerPostsSelectors } from '@/store/publish/plannerPosts/slice';
import { entityStoriesActions } from '@/store/workspace/entityStories/actions';
import { entityStoriesSelectors } from '@/store/workspace/entityStories/slice';
import { membersSelectors } from '@/store/workspace/members/slice';
import { userSelectors } from '@/store/workspace/user/slice';
import { useApiErrorText } from '@/ui/shared/feedback/useApiErrorText';
import { useBeginErrand } from '../../failures/useBeginErrand';
import { usePostName } from '../../failures/usePostName';
import { Decision, PostChangedError } from './Decision';
import { hasCounted } from './hasCounted';

/** By the store, of which each member has their own. */
const decisions = new WeakMap<object, Map<string, Decision>>();

const decisionOn = (store: object, postId: string) => {
  const ofMember = decisions.get(store) ?? new Map<string, Decision>();
  const decision = ofMember.get(postId) ?? new Decision();
  decisions.set(store, ofMember.set(postId, decision));
  return decision;
};

/** The store holds the post no longer, and nobody knows whether it is gone. */
const isWithheld = (error: ApiError | undefined) =>
  !!error && !isNotFound(error) && isUnavailableApiError(error);

type Decide = <Answer, Payload>(
  name: PostDecision,
  request: RequestCreator<Answer, Payload>,
  payload: Payload,
  /** Receives the post as it is now, and answers what the member has to hear of it, wherever they are. */
  onDone?: (post: PublishPost | undefined) => string | undefined,
) => void;

/** What the member decided about a post and the service has not answered yet. */
export const useRunningDecision = (postId: string) => {
  const decision = decisionOn(useAppStore(), postId);
  const watch = useCallback(
    (onChange: () => void) => {
      const watching = decision.changed$.subscribe(onChange);
      return () => watching.unsubscribe();
    },
    [decision],
  );
  return useSyncExternalStore(watch, () => decision.running);
};

/**
 * Carries out what the member decides about a post, as it is drawn. `decide` goes on to stand for what was drawn when it
 * was made: a question or a sheet that keeps it asks about that.
 */
export const useDecision = (shown: PublishPost) => {
  const postId = shown.id;
  const version = useRef({ post: shown });
  // Who is still asked changes within a version.
  if (isSameVersion(version.current.post, shown)) version.current.post = shown;
  else version.current = { post: shown };
  const seen = version.current;
  const isInFront = useIsPageInFront();
  const store = useAppStore();
  const request = useStoreRequest();
  const toText = useApiErrorText();
  const { formatMessage } = useIntl();
  const begin = useBeginErrand(postId, usePostName(shown));
  const decision = decisionOn(store, postId);
  const deciding = useRunningDecision(postId);
  const memberId = useAppSelector(userSelectors.id) ?? '';
  const groups = useSelectorFor(() => membersSelectors.getMemberById(memberId), [memberId])?.userGroups;
  const own = useMemo(() => [memberId, ...(groups ?? [])], [groups, memberId]);

  const decide = useCallback<Decide>(
    (name, creator, payload, onDone) => {
      if (decision.running || !isInFront()) return;
      const post = () => plannerPostsSelectors.itemById(postId)(store.getState());
      const lastRead = () => plannerPostsSelectors.read(postId)(store.getState());
      const thread = () => entityStoriesSelectors.storiesByEntityRef(postId)(store.getState());
      const read$ = request(plannerPostsActions.fetchItem, postId, { restart: true });
      // Whoever deletes it has what they wanted once it is gone. One refusal can pass, and the post would go out.
      const orGone = (then$: Observable<unknown>) =>
        catchError((error: ApiError) => (isNotFound(error) ? then$ : throwError(() => error)));
      const readUnlessGone$ = read$.pipe(orGone(read$.pipe(orGone(of(undefined)))));
      const errand = begin('decision');
      let news: string | undefined;
      decision.take({
        taken: { name, payload, seen: seen.post, own },
        note: drafts.decisionOn(postId),
        now: post,
        send: () => request(creator, payload),
        look: () =>
          forkJoin([
            name === 'delete' ? readUnlessGone$ : read$,
            // Only the words of a rejection stand there; a slow thread holds back no other decision.
            name === 'reject'
              ? request(entityStoriesActions.fetchItem, postId).pipe(catchError(() => of(undefined)))
              : of(undefined),
          ]),
        hasCounted: (taken) => !isWithheld(lastRead()?.error) && hasCounted(taken, post(), thread()),
        onDone: () => {
          news = onDone?.(post());
        },
        onEnd: () => (news ? errand.fail(news) : errand.end()),
        onLeft: errand.leave,
        onFail: (error) =>
          errand.fail(
            error instanceof PostChangedError
              ? formatMessage({ id: 'postDetail.changed' })
              : toText(error as ApiError),
          ),
      });
    },
    [begin, decision, formatMessage, isInFront, own, postId, request, seen, store, toText],
  );
  return { deciding, decide };
};
