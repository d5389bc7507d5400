import { useIntl } from '@/i18n/useIntl';
import type { PublishPost } from '@/shared/records/publishPost';
import { getPostStatus } from '@/shared/utils/posts/postStatus';

/** How a post stands, in the member's language. */
export const usePostStatus = (
  state: PublishPost['state'] | null,
  isDeleted: boolean | null | undefined,
): string =>
  useIntl().formatMessage(
    { id: 'publish.post.status' },
    { status: getPostStatus({ state: state ?? undefined, isDeleted: isDeleted ?? false }) },
  );
