import { catchError, defaultIfEmpty, forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import { type ApiError, isDeniedApiError, isForbidden } from '@/api/http/ApiError';
import { drafts } from '@/core/drafts/drafts';
import { whenRead } from '@/core/drafts/KeptRecord';
import type { PostOutbox } from '@/core/drafts/PostOutbox';
import type { ComposeRouteParams } from '@/shared/compose/initializer';
import { copyIdsOf, NO_DRAFT, type StoredComposeDrafts, toUnsavedCopy } from '@/shared/compose/storedDrafts';
import type { UnsavedEdit } from '@/shared/records/draft';
import type { PublishPost } from '@/shared/records/publishPost';
import { isAllOut, type PostServices } from './createPosts';
import { hasEdit } from './isEditSaved';

/** Whether the service has the stored draft, although nobody could tell when it went out. */
const isOut = (services: PostServices, outbox: PostOutbox, spaceId: string, draft = NO_DRAFT) => {
  const { unsure, value } = outbox;
  if (outbox.hasSent(draft) || unsure.length === 0 || value?.draft !== draft)
    return of(outbox.hasSent(draft));
  return isAllOut(services, spaceId, unsure).pipe(
    // Then sending asks again.
    catchError(() => of(false)),
    map((isSent) => {
      if (isSent) outbox.confirm(value);
      return isSent;
    }),
  );
};

/** What the device keeps of a space, without a post that the service has meanwhile. */
export const findUnsentDrafts = (
  services: PostServices,
  outbox: PostOutbox,
  spaceId: string,
  readStored: () => StoredComposeDrafts | undefined,
): Observable<StoredComposeDrafts> =>
  whenRead(outbox).pipe(
    switchMap(() => {
      const draft = readStored()?.composeValueV2;
      const isOut$ = draft && draft !== NO_DRAFT ? isOut(services, outbox, spaceId, draft) : of(false);
      return isOut$.pipe(
        map((isSent) => {
          // A picture may have come up for it meanwhile.
          const stored = readStored();
          return isSent && stored?.composeValueV2 === draft
            ? { ...stored, composeValueV2: NO_DRAFT }
            : { ...stored };
        }),
      );
    }),
  );

/** Where what is changed of a stored post, or of a copy of it, is kept, and what waits there. */
export interface EditPlace {
  /** None while two copies are on their way. */
  editId?: string;
  unsaved?: UnsavedEdit;
}

/** What the device keeps there, without what the service has meanwhile: a copy, or all that was changed of the post. */
const findUnsaved = (services: PostServices, spaceId: string, post: PublishPost, editId: string) => {
  const edit = drafts.editOf(editId);
  const outbox = drafts.outboxOf(editId);
  return forkJoin([whenRead(edit), whenRead(outbox)]).pipe(
    switchMap(() => isOut(services, outbox, spaceId, edit.value?.unsaved?.draft ?? outbox.value?.draft)),
    map((isSent) => {
      const { unsaved } = edit.value ?? {};
      const isSaved = !!unsaved && editId === post.id && !unsaved.isCopy && hasEdit(post, unsaved);
      if (isSent || isSaved) edit.write({});
      if (isSent) outbox.forget();
      return { editId, unsaved: edit.value?.unsaved };
    }),
  );
};

export type OpenedPost = { mode: 'postId' | 'duplicatePost'; value: PublishPost };

/**
 * Leads a member who edits or copies a post back to what they had written when the app ended. What they had changed of a
 * post that cannot be edited any more, since it is out or deleted, goes on as a copy of it. `wantedId`: where the words
 * wait that the member was told of.
 */
export const findEditPlace = (
  services: PostServices,
  spaceId: string,
  { mode, value }: OpenedPost,
  wantedId?: string,
): Observable<OpenedPost & EditPlace> => {
  const { id, permission } = value;
  const isFree = (editId: string) => !drafts.outboxOf(editId).isSending;
  const find = (editId: string) => findUnsaved(services, spaceId, value, editId);
  const isEditable = permission?.canEdit === true || !isFree(id);
  if (mode === 'postId' && isEditable) {
    // A copy can wait there, begun while the post could not be edited. Saved as an edit, it would replace the post.
    return find(id).pipe(
      map((place) => ({ mode: place.unsaved?.isCopy ? 'duplicatePost' : mode, value, ...place })),
    );
  }
  const copyIds = copyIdsOf(id).filter(isFree);
  const ids = mode === 'postId' ? [id] : isEditable ? copyIds : [...copyIds, id];
  const wanted = wantedId && isFree(wantedId) ? [wantedId] : [];
  return forkJoin([...new Set([...wanted, ...ids])].map(find)).pipe(
    defaultIfEmpty([]),
    map((places) => {
      for (const { editId, unsaved } of places) {
        if (!unsaved) continue;
        // A copy that an older version of the app has kept does not say that it is one.
        const copy = editId === id ? toUnsavedCopy(unsaved) : unsaved;
        return { mode: 'duplicatePost', value, editId, unsaved: copy };
      }
      return { mode, value, editId: mode === 'postId' ? id : copyIds[0] };
    }),
  );
};

/** For a post that cannot be edited although it is there: what waits for it, as a copy. None while that is on its way. */
export const toCopyPlace = <Opened extends OpenedPost & EditPlace>(opened: Opened): Opened | undefined => {
  const { editId, unsaved } = opened;
  if (!editId || !unsaved || drafts.outboxOf(editId).isSending) return undefined;
  return { ...opened, mode: 'duplicatePost', unsaved: toUnsavedCopy(unsaved) };
};

/**
 * For a post that cannot be read: as it was when the member began to change or to copy it, if their words still wait.
 * Whoever may not see it any more has back what they wrote, and nothing else of it.
 */
export const orKeptPost = ({
  mode,
  param: id,
  editId,
}: Extract<ComposeRouteParams, { mode: 'postId' | 'duplicatePost' }>) =>
  catchError<PublishPost, Observable<PublishPost>>((error: ApiError) => {
    const isGone = isDeniedApiError(error);
    const ids = [
      ...(editId ? [editId] : []),
      ...(isGone || mode === 'postId' ? [id] : []),
      ...(isGone || mode === 'duplicatePost' ? copyIdsOf(id) : []),
    ];
    return forkJoin(ids.map((one) => whenRead(drafts.editOf(one)))).pipe(
      map((edits) => {
        const { unsaved } = edits.find(({ value }) => value?.unsaved)?.value ?? {};
        if (!unsaved) throw error;
        const { post } = unsaved;
        if (isForbidden(error)) return { id, type: post.type, channel: post.channel };
        // Nobody knows what has become of it: before it is saved, somebody has to look.
        return isGone ? { ...post, permission: undefined } : { ...post, state: undefined };
      }),
    );
  });
