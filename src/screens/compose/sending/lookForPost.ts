import { from, map, mergeMap, of, tap } from 'rxjs';
import { drafts } from '@/core/drafts/drafts';
import { whenRead } from '@/core/drafts/KeptRecord';
import type { ComposeRouteParams } from '@/shared/compose/initializer';
import { type ErrandLook, orWhenDenied, whenMissing } from '../../failures/errandLook';

export const lookForPost: ErrandLook = (errand, { plannerViewApi, postApi }) => {
  const { recordId, page, at, spaceId = '' } = errand;
  if ((page.params as Partial<ComposeRouteParams>).mode === 'postId') {
    return whenRead(drafts.editOf(recordId)).pipe(
      mergeMap((edit) => {
        const { unsaved } = edit.value ?? {};
        if (!unsaved) return of(true);
        return from(import('../../laterPages')).pipe(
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
      return from(import('../../laterPages')).pipe(
        mergeMap(({ isAllOut }) => isAllOut({ plannerViewApi }, spaceId, posts)),
        map((isOut) => !isOut),
      );
    }),
    whenMissing,
  );
};
