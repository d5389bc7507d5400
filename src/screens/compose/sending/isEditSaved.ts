import { map, type Observable } from 'rxjs';
import type { PublishPostApiService } from '@/api/publishServices';
import { getComposeStartValue } from '@/shared/compose/startValue';
import { resumeEdit } from '@/shared/compose/storedDrafts';
import type { UnsavedEdit } from '@/shared/records/draft';

/** Whether the stored post has all that the member had changed of it when the app ended. */
export const isEditSaved = (
  { publishPostApi }: { publishPostApi: Pick<PublishPostApiService, 'fetchItem'> },
  unsaved: UnsavedEdit,
): Observable<boolean> =>
  publishPostApi
    .fetchItem(unsaved.post.id)
    .pipe(map((value) => !resumeEdit(getComposeStartValue({ mode: 'postId', value }).value, unsaved)));
