import { useEffect, useEffectEvent } from 'react';
import {
  catchError,
  defer,
  distinct,
  forkJoin,
  from,
  map,
  mergeMap,
  type Observable,
  of,
  startWith,
  tap,
} from 'rxjs';
import { EntityApiService } from '@/api/commonServices';
import { ConversationMessagesApiService } from '@/api/engageServices';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { type ApiError, isDeniedApiError, isNotFound } from '@/api/http/ApiError';
import { ProjectApiService } from '@/api/projectServices';
import { PlannerViewApiService, PublishPostApiService } from '@/api/publishServices';
import type { Draft, Sendable } from '@/core/drafts/Draft';
import { drafts } from '@/core/drafts/drafts';
import type { KeptErrand } from '@/core/drafts/Errands';
import { whenRead } from '@/core/drafts/KeptRecord';
import { hasContents } from '@/core/drafts/removeEmptyDrafts';
import { useErrands } from '@/core/drafts/useDraft';
import { useIntl } from '@/i18n/useIntl';
import type { ComposeRouteParams } from '@/shared/compose/initializer';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import { useAppSelector } from '@/store/core/hooks';
import { retryLater } from '@/store/core/rereads';
import { userSelectors } from '@/store/workspace/user/slice';
import { compareDrafts } from '../notes/useSettleDrafts';
import { hasCounted, isGone, mayApproveForOthers } from '../planner/post/hasCounted';
import type { ConversationDetailRouteParams } from '../routes';

const PAGE = { limit: CommonConstants.MESSAGES_API_LIST_ITEMS_LIMIT };
/** Why it has to be looked at. */
type Reason = 'failure.interrupted' | 'postDetail.approvedByOne' | undefined;

const whenMissing = map((isMissing: boolean): Reason => (isMissing ? 'failure.interrupted' : undefined));

const orWhenDenied = <Value, Other>(other: Other, isDenied = isDeniedApiError) =>
  catchError<Value, Observable<Other>>((error: ApiError) => {
    if (isDenied(error)) return of(other);
    throw error;
  });

/**
 * Whether a text is still to be sent, once the look has told what has arrived: the app can also end before anything has gone
 * out. What the member writes meanwhile is another text. After a sign-out it may still be on its way.
 */
const isUnsentAfter = <Value extends Sendable>(draft: Draft<Value>, look$: Observable<unknown>) =>
  whenRead(draft, ({ isOnItsWay }) => !isOnItsWay).pipe(
    mergeMap(({ value }) =>
      look$.pipe(map(() => !!draft.unsure || (!!value && draft.value === value && hasContents(value)))),
    ),
  );

/** Reads what became of it. Nothing is to be said of what has arrived. */
const useLook = () => {
  const memberId = useAppSelector(userSelectors.id) ?? '';
  const entityApi = useApiService(EntityApiService);
  const messagesApi = useApiService(ConversationMessagesApiService);
  const postApi = useApiService(PublishPostApiService);
  const projectApi = useApiService(ProjectApiService);
  const plannerViewApi = useApiService(PlannerViewApiService);

  return (errand: KeptErrand): Observable<Reason> => {
    const { what, recordId, draftId = recordId, page, at, spaceId = '' } = errand;
    switch (what) {
      // Noted only once it has failed.
      case 'change':
        return of('failure.interrupted');
      case 'reply': {
        const { section } = page.params as ConversationDetailRouteParams;
        const inInbox$ = defer(() => messagesApi.fetchConversationMessages(recordId, PAGE));
        // A colleague may have moved it out of there.
        const thread$ = section
          ? projectApi
              .getSectionConversationMessages(section.sectionId, recordId, PAGE)
              .pipe(catchError(() => inInbox$))
          : inInbox$;
        const look$ = thread$.pipe(tap(({ data }) => compareDrafts(recordId, data, memberId, false)));
        return isUnsentAfter(drafts.of(recordId, what), look$).pipe(whenMissing);
      }
      case 'privateReply': {
        const draft = drafts.of(draftId, what);
        const look$ = messagesApi.fetchItem(draftId).pipe(
          tap(({ privateReplyMessage }) => {
            if (privateReplyMessage?.content?.text?.trim() === draft.unsure?.text?.trim()) draft.found();
          }),
        );
        return isUnsentAfter(draft, look$).pipe(whenMissing);
      }
      case 'macro':
        return whenRead(drafts.noteOf(recordId), ({ isRunning }) => !isRunning).pipe(
          map(({ unrun }) => unrun.length > 0),
          whenMissing,
        );
      case 'note': {
        const draft = drafts.noteOf(recordId);
        const look$ = entityApi
          .getEntityStories(recordId)
          .pipe(tap((notes) => compareDrafts(recordId, notes, memberId, true)));
        return isUnsentAfter(draft, look$).pipe(
          map((isUnsent) => isUnsent || draft.unrun.length > 0),
          whenMissing,
        );
      }
      case 'post':
        if ((page.params as Partial<ComposeRouteParams>).mode === 'postId') {
          return whenRead(drafts.editOf(recordId)).pipe(
            mergeMap((edit) => {
              const { unsaved } = edit.value ?? {};
              if (!unsaved) return of(true);
              return from(import('../laterPages')).pipe(
                mergeMap(({ isEditSaved }) => isEditSaved({ publishPostApi: postApi }, unsaved)),
                tap((isSaved) => {
                  // Beside what colleagues write later, it would look unsaved. The member may have gone on meanwhile.
                  if (isSaved && edit.value?.unsaved === unsaved) edit.write({});
                }),
                // Of a post that is gone, the words are there all the same.
                orWhenDenied(false),
                // Whoever has been there meanwhile knows.
                map((isSaved) => isSaved || edit.value?.unsaved !== unsaved),
              );
            }),
            map((isSaved) => !isSaved),
            whenMissing,
          );
        }
        return whenRead(drafts.outboxOf(recordId)).pipe(
          mergeMap(({ unsure }) => {
            const posts = errand.posts ?? unsure.filter(({ sentAt }) => Date.parse(sentAt) >= at);
            // The app can also end before anything has gone out.
            if (posts.length === 0) return of(true);
            return from(import('../laterPages')).pipe(
              mergeMap(({ isAllOut }) => isAllOut({ plannerViewApi }, spaceId, posts)),
              map((isOut) => !isOut),
            );
          }),
          whenMissing,
        );
      case 'decision':
        return whenRead(drafts.decisionOn(recordId)).pipe(
          mergeMap((note) =>
            forkJoin([
              postApi.fetchItem(recordId).pipe(orWhenDenied(undefined, isNotFound)),
              entityApi.getEntityStories(recordId).pipe(orWhenDenied([])),
            ]).pipe(
              map(([post, thread]): Reason => {
                // Nobody can do anything about it any more.
                if (isGone(post)) return undefined;
                const { unanswered } = note.value ?? {};
                // The app can also end before anything has gone out.
                const isAboutThis = !!unanswered && unanswered.at >= at;
                if (!isAboutThis || !hasCounted(unanswered, post, thread)) return 'failure.interrupted';
                note.write({});
                const isUnawares = unanswered.name === 'approve' && mayApproveForOthers(post);
                return isUnawares ? 'postDetail.approvedByOne' : undefined;
              }),
            ),
          ),
        );
    }
  };
};

/** Tells what was on its way when the app ended, or its member signed out, and has not arrived. */
export const useInterruptedErrands = () => {
  const { formatMessage } = useIntl();
  const errands = useErrands();
  const look = useLook();

  const settle = useEffectEvent((errand: KeptErrand) =>
    defer(() => look(errand)).pipe(
      retryLater(),
      // Nobody knows, so the member has to look.
      catchError(() => of('failure.interrupted' as const)),
      tap((id) => {
        // Its answer may have come after all.
        if (!errands.interrupted.some((one) => one.id === errand.id)) return;
        if (id) errands.fail(errand.id, formatMessage({ id }));
        else errands.end(errand.id);
      }),
    ),
  );
  useEffect(() => {
    const settling = errands.changed$
      .pipe(
        startWith(undefined),
        mergeMap(() => errands.interrupted),
        distinct(({ id }) => id),
        mergeMap(settle),
      )
      .subscribe();
    return () => settling.unsubscribe();
  }, [errands]);
};
