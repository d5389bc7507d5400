import { useEffect } from 'react';
import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import type { MediaEntity } from '@/shared/records/media';
import { useAppDispatch } from '@/store/core/hooks';
import { mediasActions } from '@/store/publish/medias/actions';
import { normalizeMedias } from '@/store/publish/medias/mediasUtils';
import { mediaUploadQueues } from '@/ui/shared/mediaUpload/MediaUploadQueue';
import { type ComposePageForm, networkFormOf } from './ComposePageForm';
import type { useStoredDraft } from './useStoredDraft';

/**
 * Gives each file that is picked its place in the post at once, also in the forms of the networks that follow. It stays
 * there whichever upload ends first, and whatever the member does meanwhile. After they have left, the places are those in
 * the draft that waits for them.
 */
export const usePostUploads = (
  form: ComposePageForm,
  { recordId, isKept, fillPlace }: ReturnType<typeof useStoredDraft>,
) => {
  const dispatch = useAppDispatch();
  useEffect(() => {
    const fillBy =
      (fill: (place: string, mediaId: string) => void) => (place: string, media: MediaEntity) => {
        dispatch(mediasActions.addMany(normalizeMedias([media])));
        fill(place, media.id);
      };
    const places = {
      hold: (place: string, formName: string) =>
        form.addMedia(
          formName === 'global' ? 'composeFormGlobal' : networkFormOf(formName as SocialNetwork),
          place,
        ),
      fill: fillBy((place, mediaId) => form.fillPlace(place, mediaId)),
      free: (place: string) => form.takeOutMedias([place]),
    };
    const leave = mediaUploadQueues.keepPlaces(recordId, places, fillBy(fillPlace));
    return () => {
      leave();
      if (!isKept) mediaUploadQueues.end(recordId);
    };
  }, [dispatch, fillPlace, form, isKept, recordId]);
};
