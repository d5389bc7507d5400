import { useCallback, useEffect, useMemo, useRef, useState, useSyncExternalStore } from 'react';
import type { Observable } from 'rxjs';
import { type ApiError, isDeniedApiError, isSessionEnd } from '@/api/http/ApiError';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { drafts } from '@/core/drafts/drafts';
import type { Ending } from '@/core/drafts/Errands';
import { useIntl } from '@/i18n/useIntl';
import { answerWithin, LONGEST_DELIVERY_MS } from '@/platform/absence/patience';
import { isOverdue } from '@/shared/compose/scheduler';
import { withFilledIn } from '@/shared/compose/sentPosts';
import { getComposeMediaIds, getComposeStartValue } from '@/shared/compose/startValue';
import { isUnsentDraft } from '@/shared/compose/storedDrafts';
import { EntityConstants } from '@/shared/constants/EntityConstants';
import type { ComposePostBody, PublishPost } from '@/shared/records/publishPost';
import { isUploadPlace } from '@/shared/utils/media/MediaUploadQueueItem';
import { buildPublishPostTrackingProps } from '@/shared/utils/posts/postTracking';
import { useAppStore } from '@/store/core/hooks';
import { useMediaSession } from '@/store/publish/medias/useMediaSession';
import { plannerPostsActions } from '@/store/publish/plannerPosts/actions';
import { plannerPostsUtils } from '@/store/publish/plannerPosts/plannerPostsUtils';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { useApiErrorText } from '@/ui/shared/feedback/useApiErrorText';
import { mediaUploadQueues } from '@/ui/shared/mediaUpload/MediaUploadQueue';
import { useTellIfEnded } from '../../failures/useTellIfEnded';
import { type ComposePageForm, type NetworkForm, networkFormOf } from '../form/ComposePageForm';
import { type ChannelsByNetwork, usePostBodies } from '../form/usePostBodies';
import type { useStoredDraft } from '../form/useStoredDraft';
import { ChangedByOthers, createPostChange, NotEditableAnyMore } from './changePost';
import { createPosts, EarlierVersionIsOut } from './createPosts';
import { usePostErrand } from './usePostErrand';
import { usePostServices } from './usePostServices';
import { useSendingAlerts } from './useSendingAlerts';

interface Options {
  form: ComposePageForm;
  channels: ChannelsByNetwork;
  spaceId: string | undefined;
  /** The stored post that is changed, as it was opened; none for a new one. */
  edited: PublishPost | undefined;
  /** The same when the member began, if the app has ended since. */
  begun: PublishPost | undefined;
  draft: ReturnType<typeof useStoredDraft>;
  /** False while nothing may be sent. */
  isReady: boolean;
}

/**
 * Sends what is composed, hears how it ended also after the page has gone, and then leads on. `isGoingOn`: the post cannot be
 * changed any more, and the member wants to go on with it as another one.
 */
export const useSubmission = ({ form, channels, spaceId, edited, begun, draft, isReady }: Options) => {
  const store = useAppStore();
  const services = usePostServices();
  const postId = edited?.id;
  const change = useMemo(
    () => edited && createPostChange(services, edited, begun),
    [begun, edited, services],
  );
  const takeSession = useMediaSession();
  const { track } = useAnalytics();
  const { formatMessage } = useIntl();
  const { ask, askBeforeLeavingOut, tellFailure } = useSendingAlerts();
  const toText = useApiErrorText();
  const beginErrand = usePostErrand(draft, spaceId);
  const [isSent, setSent] = useState(false);
  const [isGoingOn, setGoingOn] = useState(false);

  const { outbox, recordId } = draft;
  const watch = useCallback(
    (onChange: () => void) => {
      const watching = outbox.changed$.subscribe(onChange);
      return () => watching.unsubscribe();
    },
    [outbox],
  );
  const submitting = useSyncExternalStore(watch, () => outbox.isSending);
  // The device may still be reading what went out before the app was closed.
  const isKnown = useSyncExternalStore(watch, () => outbox.isReady);

  const isShown = useRef(true);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);

  const finish = useCallback(
    (posts: PublishPost[], sent: string | undefined, isMine: boolean) => {
      draft.clear(sent);
      // The next member writes their post under the same name.
      if (!outbox.isDropped) mediaUploadQueues.end(recordId);
      setSent(true);
      const [first, ...others] = posts;
      if (!first) return;
      const { mediasAction } = plannerPostsUtils.extractMediasActionForPosts(posts);
      if (mediasAction) store.dispatch(mediasAction);
      if (postId) {
        store.dispatch(plannerPostsActions.fetchItem(postId, { restart: true }));
      } else if (isMine) {
        const props = buildPublishPostTrackingProps([first, ...others]);
        track('Publish Post Created', { category: 'Publish Post', props });
      }
    },
    [draft, outbox, postId, recordId, store, track],
  );

  const toReason = useCallback(
    (error: ApiError) => {
      if (error instanceof ChangedByOthers) return formatMessage({ id: 'postDetail.changed' });
      if (error instanceof NotEditableAnyMore) return formatMessage({ id: 'compose.notEditable' });
      return toText(error);
    },
    [formatMessage, toText],
  );

  const hear = useCallback(
    /** `askAgain` only for whoever sends it, not for those who look on. */
    (
      answer$: Observable<PublishPost[]>,
      sent: string | undefined,
      askAgain?: () => void,
      errand?: Ending,
    ) => {
      const session = takeSession();
      answer$.pipe(answerWithin(LONGEST_DELIVERY_MS)).subscribe({
        next: (posts) => {
          errand?.end();
          finish(session.isCurrent() ? posts : [], sent, !!askAgain);
        },
        error: (error: ApiError) => {
          const why = toReason(error);
          errand?.fail(why);
          if (!session.isCurrent() || isSessionEnd(error)) return;
          // A member who was taken from the space is led on, if the text waits for the day they return. What was changed of
          // a stored post does not outlast its page.
          if (draft.isKept && isDeniedApiError(error)) store.dispatch(spacesActions.fetchMembership(spaceId));
          if (!isShown.current) return;
          if (error instanceof EarlierVersionIsOut || error instanceof ChangedByOthers) askAgain?.();
          else if (error instanceof NotEditableAnyMore) ask('isNotEditable', () => setGoingOn(true));
          else tellFailure(why);
        },
      });
    },
    [ask, draft, finish, spaceId, store, takeSession, tellFailure, toReason],
  );

  // Opened while it is on its way: the member sees how it ends.
  const joined = useRef(false);
  useEffect(() => {
    if (!isReady || !isKnown || joined.current) return;
    joined.current = true;
    const stored = draft.read?.();
    // What was corrected since must not go out beside it without a question.
    const isCorrected = isUnsentDraft(stored) && !outbox.hasSent(stored);
    if (outbox.answer$) hear(outbox.answer$, stored);
    else if (outbox.value?.isOut && !isCorrected) outbox.forget();
  }, [draft, hear, isKnown, isReady, outbox]);

  const toBodies = usePostBodies(form);
  useEffect(() => {
    const filling = form.filledIn$.subscribe(([before, after]) =>
      outbox.amend((posts) => withFilledIn(posts, toBodies(before), toBodies(after))),
    );
    return () => filling.unsubscribe();
  }, [form, outbox, toBodies]);

  const toUnchangedBody = useCallback(
    (post: PublishPost) => toBodies(getComposeStartValue({ mode: 'postId', value: post }).value)[0],
    [toBodies],
  );

  const beginNamed = useCallback(
    (bodies: readonly ComposePostBody[]) => {
      const [channel] = Object.values(channels).flat();
      const { text } = bodies[0]?.content ?? form.get('composeFormGlobal');
      // Pictures alone have no words to be known by.
      return beginErrand(text?.trim() || channel?.name, bodies);
    },
    [beginErrand, channels, form],
  );
  useTellIfEnded(() => {
    const isWaiting = !draft.isKept && !!draft.read && form.isChanged && !outbox.isSending;
    return isWaiting ? beginNamed(toBodies()) : undefined;
  });

  const send = useCallback(
    (isMeant = false) => {
      const [body, ...others] = toBodies();
      if (!isReady || outbox.isSending || !body || !spaceId) return;
      const sent = draft.save(true);
      const errand = beginNamed([body, ...others]);
      const answer$ = change
        ? outbox.deliver(change(body, isMeant, toUnchangedBody))
        : createPosts(services, outbox, spaceId, [body, ...others], {
            draft: sent,
            isNewVersionWanted: isMeant,
          });
      const question = change ? 'isChangedByOthers' : 'isEarlierVersionOut';
      hear(answer$, sent, () => ask(question, () => send(true)), errand);
    },
    [ask, beginNamed, change, draft, hear, isReady, outbox, services, spaceId, toBodies, toUnchangedBody],
  );

  /** `showForm`: leads to the form of a network, or to that for all ("global"). */
  const onSubmit = useCallback(
    (showForm?: (name: string) => void) => {
      const publish = () => {
        if (toBodies().some(isOverdue)) ask('isOverdue', () => send());
        else send();
      };
      const askAbout = (
        what: 'media' | 'texts',
        isMeant: (mediaId: string) => boolean,
        goOn: () => void,
        leaveOut = goOn,
      ) => {
        const isIn = (field: 'composeFormGlobal' | NetworkForm) => form.get(field)?.medias?.some(isMeant);
        const network = EntityConstants.SOCIAL_NETWORKS.find(
          (one) => channels[one].length > 0 && isIn(networkFormOf(one)),
        );
        if (!network) goOn();
        else {
          const name = isIn('composeFormGlobal') ? 'global' : network;
          askBeforeLeavingOut(what, leaveOut, () => showForm?.(name));
        }
      };
      const publishWithoutTexts = () => {
        for (const id of getComposeMediaIds(form.value)) drafts.textsOf(id).forget();
        publish();
      };
      // Nothing is sent while files go up: who has a place now has failed.
      askAbout('media', isUploadPlace, () =>
        askAbout('texts', (id) => drafts.textsOf(id).hasUnsaved, publish, publishWithoutTexts),
      );
    },
    [ask, askBeforeLeavingOut, channels, form, send, toBodies],
  );

  return { submitting, onSubmit, isSent, isGoingOn };
};
