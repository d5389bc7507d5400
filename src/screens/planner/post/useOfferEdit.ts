import { useEffect } from 'react';
import { drafts } from '@/core/drafts/drafts';
import { whenRead } from '@/core/drafts/KeptRecord';
import { useErrands } from '@/core/drafts/useDraft';
import { useIntl } from '@/i18n/useIntl';
import { useAppSelector } from '@/store/core/hooks';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { toFirstWords } from '../../failures/usePostName';

/**
 * Nobody can save what they had changed of a post that is gone, and no button leads there any more. So they are told of it,
 * and can go on with it as another post.
 */
export const useOfferEdit = (postId: string, isGone: boolean) => {
  const errands = useErrands();
  const spaceId = useAppSelector(spacesSelectors.currentItemId);
  const why = useIntl().formatMessage({ id: 'compose.editedPostGone' });
  useEffect(() => {
    if (!isGone) return;
    // Heard to its end: the page is left at once.
    whenRead(drafts.editOf(postId)).subscribe(({ value }) => {
      if (!value?.unsaved) return;
      const { content } = value.unsaved.post;
      const page = { name: 'Compose', params: { mode: 'postId', param: postId, editId: postId } };
      const name = toFirstWords(content?.text);
      errands.begin({ what: 'post', recordId: postId, name, spaceId, page }).fail(why);
    });
  }, [errands, isGone, postId, spaceId, why]);
};
