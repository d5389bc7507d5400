import { catchError, defer, map, mergeMap, type Observable, tap } from 'rxjs';
import type { Draft, Sendable } from '@/core/drafts/Draft';
import { drafts } from '@/core/drafts/drafts';
import { whenRead } from '@/core/drafts/KeptRecord';
import { hasContents } from '@/core/drafts/removeEmptyDrafts';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import { type ErrandLook, whenMissing } from '../failures/errandLook';
import type { ConversationDetailRouteParams } from '../routes';
import { compareDrafts } from './useSettleDrafts';

const PAGE = { limit: CommonConstants.MESSAGES_API_LIST_ITEMS_LIMIT };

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

export const lookForReply: ErrandLook = ({ recordId, page }, { memberId, messagesApi, projectApi }) => {
  const { section } = page.params as ConversationDetailRouteParams;
  const inInbox$ = defer(() => messagesApi.fetchConversationMessages(recordId, PAGE));
  // A colleague may have moved it out of there.
  const thread$ = section
    ? projectApi
        .getSectionConversationMessages(section.sectionId, recordId, PAGE)
        .pipe(catchError(() => inInbox$))
    : inInbox$;
  const look$ = thread$.pipe(tap(({ data }) => compareDrafts(recordId, data, memberId, false)));
  return isUnsentAfter(drafts.of(recordId, 'reply'), look$).pipe(whenMissing);
};

export const lookForPrivateReply: ErrandLook = ({ recordId, draftId = recordId }, { messagesApi }) => {
  const draft = drafts.of(draftId, 'privateReply');
  const look$ = messagesApi.fetchItem(draftId).pipe(
    tap(({ privateReplyMessage }) => {
      if (privateReplyMessage?.content?.text?.trim() === draft.unsure?.text?.trim()) draft.found();
    }),
  );
  return isUnsentAfter(draft, look$).pipe(whenMissing);
};

export const lookForMacro: ErrandLook = ({ recordId }) =>
  whenRead(drafts.noteOf(recordId), ({ isRunning }) => !isRunning).pipe(
    map(({ unrun }) => unrun.length > 0),
    whenMissing,
  );

export const lookForNote: ErrandLook = ({ recordId }, { entityApi, memberId }) => {
  const draft = drafts.noteOf(recordId);
  const look$ = entityApi
    .getEntityStories(recordId)
    .pipe(tap((notes) => compareDrafts(recordId, notes, memberId, true)));
  return isUnsentAfter(draft, look$).pipe(
    map((isUnsent) => isUnsent || draft.unrun.length > 0),
    whenMissing,
  );
};
