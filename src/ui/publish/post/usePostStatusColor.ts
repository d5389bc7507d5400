import type { PostDisplayStatus } from '@/shared/constants/PublishPostConstants';
import type { PublishPost } from '@/shared/records/publishPost';
import { getPostStatus } from '@/shared/utils/posts/postStatus';
import type { ThemeColorRole } from '@/ui/shared/theme/theme';
import { useTheme } from '@/ui/shared/theme/useTheme';

/** Each has a role named after it for what lies behind the text. */
const ROLES: {
  readonly [Status in PostDisplayStatus]?: 'error' | 'success' | 'secondary' | 'warnSecondary';
} = {
  deleted: 'error',
  failed: 'error',
  rejected: 'error',
  published: 'success',
  toApprove: 'warnSecondary',
  recall: 'secondary',
};

/** The colours in which a post's status is written. */
export const usePostStatusColor = (
  state: PublishPost['state'] | null,
  isDeleted: boolean | null | undefined,
): { color: string; backgroundColor: string } => {
  const { colors } = useTheme();
  const status = getPostStatus({ state: state ?? undefined, isDeleted: isDeleted ?? false });
  const role = ROLES[status] ?? 'primary';
  const container: ThemeColorRole = `${role}Container`;
  return { color: colors[role], backgroundColor: colors[container] };
};
