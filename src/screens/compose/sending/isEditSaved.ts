import { map, type Observable } from 'rxjs';
import type { PublishPostApiService } from '@/api/publishServices';
import { getComposeStartValue } from '@/shared/compose/startValue';
import { resumeEdit } from '@/shared/compose/storedDrafts';
import type { UnsavedEdit } from '@/shared/records/draft';
import type { PublishPost } from '@/shared/records/publishPost';

/** Whether a stored post has all that the member had changed of it. */
export const hasEdit = (value: PublishPost, unsaved: UnsavedEdit) =>
  !resumeEdit(getComposeStartValue({ mode: 'postId', value }).value, unsaved);

/** The same of the post as it is now, for what was left when the app ended. */
export const isEditSaved = (
  { publishPostApi }: { publishPostApi: Pick<PublishPostApiService, 'fetchItem'> },
  unsaved: UnsavedEdit,
): Observable<boolean> =>
  publishPostApi.fetchItem(unsaved.post.id).pipe(map((value) => hasEdit(value, unsaved)));
