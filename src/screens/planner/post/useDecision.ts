import { useCallback, useEffect, useRef, useSyncExternalStore } from 'react';
import { catchError, forkJoin, of } from 'rxjs';
import type { ApiError } from '@/api/http/ApiError';
import { isDeniedApiError } from '@/api/http/ApiError';
import { useIntl } from '@/i18n/useIntl';
import { livedTime } from '@/platform/steadyTime';
import type { PublishPost } from '@/shared/records/publishPost';
import type { Story } from '@/shared/records/story';
import type { RequestCreator } from '@/store/core/actions';
import { useAppStore, useSelectorFor, useStoreRequest } from '@/store/core/hooks';
import { plannerPostsActions } from '@/store/publish/plannerPosts/actions';
import { plannerPostsSelectors } from '@/store/publish/plannerPosts/slice';
import { entityStoriesActions } from '@/store/workspace/entityStories/actions';
import { entityStoriesSelectors } from '@/store/workspace/entityStories/slice';
import type { PostDecision } from '@/ui/publish/detail/postDecision';
import { useApiErrorText } from '@/ui/shared/feedback/useApiErrorText';
import { SnackbarDuration, useSnackbarV2 } from '@/ui/shared/feedback/useSnackbar';
import { Decision, PostChangedError } from './Decision';

/** Live changes may be missed, as on a phone that lay in a pocket: nobody approves what they have not seen. */
const LONGEST_TRUST_MS = 60_000;

/** By the store, of which each member has their own. */
const decisions = new WeakMap<object, Map<string, Decision>>();

const decisionOn = (store: object, postId: string) => {
  const ofMember = decisions.get(store) ?? new Map<string, Decision>();
  const decision = ofMember.get(postId) ?? new Decision();
  decisions.set(store, ofMember.set(postId, decision));
  return decision;
};

interface Outcome {
  /** Whether the post and its thread show that the decision was taken. Without a post, it is gone. */
  hasCounted: (post: PublishPost | undefined, thread: readonly Story[]) => boolean;
  /** Receives the post as it is now. */
  onDone?: (post: PublishPost | undefined) => void;
}

type Decide = <Answer, Payload>(
  name: PostDecision,
  request: RequestCreator<Answer, Payload>,
  payload: Payload,
  outcome: Outcome,
) => void;

const stageOf = (post: PublishPost | undefined) =>
  [post?.updatedAt, post?.state, post?.approval?.workflow?.currentStep?.stepNumber].join();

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

/** Carries out what the member decides about a post. */
export const useDecision = (shown: PublishPost) => {
  const postId = shown.id;
  const seen = stageOf(shown);
  const store = useAppStore();
  const request = useStoreRequest();
  const toText = useApiErrorText();
  const { formatMessage } = useIntl();
  const [, showError] = useSnackbarV2({ duration: SnackbarDuration.LONG });
  const decision = decisionOn(store, postId);
  const deciding = useRunningDecision(postId);

  const reading = useSelectorFor(() => plannerPostsSelectors.read(postId), [postId]);
  const readAt = useRef(Number.NEGATIVE_INFINITY);
  useEffect(() => {
    if (reading && !reading.loading && !reading.error) readAt.current = livedTime();
  }, [reading]);

  const decide = useCallback<Decide>(
    (name, creator, payload, { hasCounted, onDone = () => {} }) => {
      const post = () => plannerPostsSelectors.itemById(postId)(store.getState());
      const thread = () => entityStoriesSelectors.storiesByEntityRef(postId)(store.getState());
      const { loading = true, error: readError } = plannerPostsSelectors.read(postId)(store.getState()) ?? {};
      decision.take({
        name,
        send: () => request(creator, payload),
        look: () =>
          forkJoin([
            // Gone is an answer, too.
            request(plannerPostsActions.fetchItem, postId, { restart: true }).pipe(
              catchError((error: ApiError) => {
                if (isDeniedApiError(error)) return of(undefined);
                throw error;
              }),
            ),
            request(entityStoriesActions.fetchItem, postId).pipe(catchError(() => of(undefined))),
          ]),
        stage: () => stageOf(post()),
        seen,
        hasCounted: () => hasCounted(post(), thread()),
        isInDoubt: loading || !!readError || livedTime() - readAt.current > LONGEST_TRUST_MS,
        onDone: () => onDone(post()),
        onFail: (error) =>
          showError(
            error instanceof PostChangedError
              ? formatMessage({ id: 'postDetail.changed' })
              : toText(error as ApiError),
          ),
      });
    },
    [decision, formatMessage, postId, request, seen, showError, store, toText],
  );
  return { deciding, decide };
};
