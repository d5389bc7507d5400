import { useEffect, useEffectEvent } from 'react';
import { catchError, defer, first, map, mergeMap, type Observable, of, startWith, tap } from 'rxjs';
import { EntityApiService } from '@/api/commonServices';
import { ConversationMessagesApiService } from '@/api/engageServices';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { ProjectApiService } from '@/api/projectServices';
import { drafts } from '@/core/drafts/drafts';
import type { KeptErrand } from '@/core/drafts/Errands';
import type { KeptRecord } from '@/core/drafts/KeptRecord';
import { useErrands } from '@/core/drafts/useDraft';
import { useIntl } from '@/i18n/useIntl';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import { useAppSelector } from '@/store/core/hooks';
import { retryLater } from '@/store/core/rereads';
import { userSelectors } from '@/store/workspace/user/slice';
import { compareDrafts } from '../notes/useSettleDrafts';
import type { ConversationDetailRouteParams } from '../routes';

const PAGE = { limit: CommonConstants.MESSAGES_API_LIST_ITEMS_LIMIT };
/** Clocks of phones and of the service differ by so much. */
const EARLIEST_MS = 120_000;

const isIn = <Record extends KeptRecord<object>>(record: Record) =>
  record.changed$.pipe(
    startWith(undefined),
    first(() => record.isReady),
    map(() => record),
  );

/** Reads what became of it, and answers whether it came to nothing, or may have. */
const useLook = () => {
  const memberId = useAppSelector(userSelectors.id) ?? '';
  const entityApi = useApiService(EntityApiService);
  const messagesApi = useApiService(ConversationMessagesApiService);
  const projectApi = useApiService(ProjectApiService);

  return ({ what, recordId, draftId = recordId, page, at }: KeptErrand): Observable<boolean> => {
    switch (what) {
      case 'reply': {
        const { section } = page.params as ConversationDetailRouteParams;
        const thread$ = section
          ? projectApi.getSectionConversationMessages(section.sectionId, recordId, PAGE)
          : messagesApi.fetchConversationMessages(recordId, PAGE);
        return isIn(drafts.of(recordId, what)).pipe(
          mergeMap((draft) =>
            thread$.pipe(
              tap(({ data }) => compareDrafts(recordId, data, memberId, false)),
              map(() => !!draft.unsure),
            ),
          ),
        );
      }
      case 'privateReply':
        return isIn(drafts.of(draftId, what)).pipe(
          mergeMap((draft) =>
            messagesApi.fetchItem(draftId).pipe(
              map(({ privateReplyMessage }) => {
                if (privateReplyMessage?.content?.text?.trim() === draft.unsure?.text?.trim()) draft.found();
                return !!draft.unsure;
              }),
            ),
          ),
        );
      case 'note':
      case 'macro':
        return isIn(drafts.noteOf(recordId)).pipe(
          mergeMap((draft) =>
            entityApi.getEntityStories(recordId).pipe(
              tap((notes) => compareDrafts(recordId, notes, memberId, true)),
              map(() => !!draft.unsure || draft.unrun.length > 0),
            ),
          ),
        );
      case 'decision':
        return entityApi
          .getEntityStories(recordId)
          .pipe(
            map(
              (thread) =>
                !thread.some(
                  ({ actor, createdAt = '', type }) =>
                    type !== 'commentAdded' &&
                    actor?.userId === memberId &&
                    Date.parse(createdAt) > at - EARLIEST_MS,
                ),
            ),
          );
    }
  };
};

/** Tells what was on its way when the app ended, and has not arrived. */
export const useInterruptedErrands = () => {
  const { formatMessage } = useIntl();
  const errands = useErrands();
  const look = useLook();

  const settle = useEffectEvent((errand: KeptErrand) =>
    defer(() => look(errand)).pipe(
      retryLater(),
      // Nobody knows, so the member has to look.
      catchError(() => of(true)),
      tap((hasFailed) => {
        if (hasFailed) errands.fail(errand.id, formatMessage({ id: 'failure.interrupted' }));
        else errands.end(errand.id);
      }),
    ),
  );
  useEffect(() => {
    const settling = errands.changed$
      .pipe(
        startWith(undefined),
        map(() => errands.interrupted),
        first(({ length }) => length > 0),
        mergeMap((interrupted) => interrupted.map(settle)),
        mergeMap((settling$) => settling$),
      )
      .subscribe();
    return () => settling.unsubscribe();
  }, [errands]);
};
