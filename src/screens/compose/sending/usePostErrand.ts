import { useCallback, useEffect } from 'react';
import { startWith } from 'rxjs';
import { useErrands } from '@/core/drafts/useDraft';
import { useRoute } from '@/core/hooks/page';
import { useReturnToApp } from '@/core/hooks/useReturnToApp';
import { toSentPost } from '@/shared/compose/sentPosts';
import type { ComposePostBody } from '@/shared/records/publishPost';
import { serviceNow } from '@/shared/utils/serviceClock';
import { useIsThere } from '../../failures/useIsThere';
import { toFirstWords } from '../../failures/usePostName';
import { COMPOSE_BACK_ACTION } from '../../planner/composeBackAction';
import type { useStoredDraft } from '../form/useStoredDraft';

const COMPOSER = 'Compose';

/**
 * For a post that goes out, new, changed or copied: the member hears by its first words if it comes to nothing while they
 * are elsewhere, also at the next start of the app, and is led back to the composer as it was opened.
 */
export const usePostErrand = (
  { recordId, isKept, route, read }: ReturnType<typeof useStoredDraft>,
  spaceId: string | undefined,
) => {
  const errands = useErrands();
  const { params } = useRoute();
  const isThere = useIsThere();
  const take = useCallback(() => {
    // Whoever is here sees the post, and how it ended.
    if (isThere()) errands.take(recordId, COMPOSER);
  }, [errands, isThere, recordId]);
  useEffect(() => {
    const watching = errands.changed$.pipe(startWith(undefined)).subscribe(take);
    return () => watching.unsubscribe();
  }, [errands, take]);
  useReturnToApp(take);

  return useCallback(
    (text: string | undefined, bodies: readonly ComposePostBody[]) => {
      // The words of a new post wait in the draft, wherever they came from.
      const page = { name: COMPOSER, params: isKept ? COMPOSE_BACK_ACTION() : (route ?? params) };
      const sentAt = serviceNow().toISOString();
      const posts = read ? undefined : bodies.map((body) => toSentPost(body, sentAt));
      return errands.begin({ what: 'post', recordId, name: toFirstWords(text), spaceId, page, posts });
    },
    [errands, isKept, params, read, recordId, route, spaceId],
  );
};
