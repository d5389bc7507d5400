import { appendFile } from '@/platform/uploadFile';
import type { PickedFile } from '@/platform/uploadFile/PickedFile';
import type { PostApprovalType } from '@/shared/constants/PublishPostConstants';
import type { PostScheduler } from '@/shared/records/publishPost';
import { AbstractModelApiService } from './http/AbstractModelApiService';
import { sendForm } from './http/sendForm';

/** A file with many posts, and what holds for all of them. */
export interface BulkUploadForm {
  file?: PickedFile | Blob;
  channelId: string;
  isDraft: boolean;
  /** Whether links in the posts are shortened. */
  shorten: boolean;
  shortenDomain?: string;
  timezone?: string;
  scheduler: PostScheduler['type'];
  /** Only for the scheduler "CATEGORY". */
  category?: string | number;
  approval: { type: PostApprovalType; users?: string[]; workflow?: string };
}

/** The posts that were read from the file. */
interface BulkUploadConfirmation {
  posts: { draft?: boolean; [field: string]: unknown }[];
  [field: string]: unknown;
}

const appendBundle = (form: FormData, file: PickedFile | Blob) =>
  'uri' in file ? appendFile(form, 'bundle', file) : form.append('bundle', file);

const fillForm = (
  form: FormData,
  {
    channelId,
    isDraft,
    shorten,
    shortenDomain,
    timezone,
    scheduler,
    category,
    approval,
  }: Omit<BulkUploadForm, 'file'>,
) => {
  form.append('channelId', channelId);
  form.append('isDraft', isDraft.toString());
  form.append('shorten', shorten.toString());
  form.append('scheduler[type]', scheduler);
  if (shorten && shortenDomain) form.append('shortenDomain', shortenDomain);
  if (timezone) form.append('timezone', timezone);
  if (scheduler === 'CATEGORY') form.append('scheduler[category]', `${category}`);
  form.append('approval[type]', approval.type);
  if (approval.type === 'USERS') {
    for (const user of approval.users ?? []) form.append('approval[users][]', user);
  }
  if (approval.type === 'WORKFLOW') form.append('approval[workflow]', `${approval.workflow}`);
};

/** Many posts at once: the file goes up first, then the posts found in it are confirmed. */
export class BulkUploadApiService extends AbstractModelApiService {
  upload({ file, ...upload }: BulkUploadForm) {
    return sendForm(
      (form) => {
        // The file stands first.
        const reading = file && appendBundle(form, file);
        return reading ? reading.then(() => fillForm(form, upload)) : fillForm(form, upload);
      },
      (form) => this.api.post<unknown>('/v1/publish_posts_batch_create', undefined, form),
    );
  }

  uploadConfirm(confirmation: BulkUploadConfirmation) {
    const posts = confirmation.posts.map(({ draft, ...post }) => ({ ...post, isDraft: draft }));
    const path = '/v1/publish_posts_batch_create/confirm';
    return this.api.post<unknown>(path, undefined, { ...confirmation, posts });
  }
}

export const BULK_UPLOAD_SERVICES = [BulkUploadApiService];
