import { useEffect } from 'react';
import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import { useAppDispatch } from '@/store/core/hooks';
import { mediasActions } from '@/store/publish/medias/actions';
import { normalizeMedias } from '@/store/publish/medias/mediasUtils';
import { mediaUploadQueues } from '@/ui/shared/mediaUpload/MediaUploadQueue';
import { type ComposePageForm, networkFormOf } from './ComposePageForm';
import type { useStoredDraft } from './useStoredDraft';

/**
 * Takes in what is up while its tab is gone, or not yet opened again: the post must not leave without it. What is up only
 * after the member has left goes into the draft that waits for them.
 */
export const useLateUploads = (
  form: ComposePageForm,
  { recordId, isKept, addMedia }: ReturnType<typeof useStoredDraft>,
) => {
  const dispatch = useAppDispatch();
  useEffect(() => {
    const keep = (take: (formName: string, id: string) => boolean) =>
      mediaUploadQueues.whenUnheard(recordId, (media, formName) => {
        dispatch(mediasActions.addMany(normalizeMedias([media])));
        return take(formName, media.id);
      });
    keep((formName, id) => {
      form.addMedia(
        formName === 'global' ? 'composeFormGlobal' : networkFormOf(formName as SocialNetwork),
        id,
      );
      return true;
    });
    return () => {
      if (isKept) keep(addMedia);
      else mediaUploadQueues.end(recordId);
    };
  }, [addMedia, dispatch, form, isKept, recordId]);
};
