import type { PublishPostOf } from '@/shared/records/publishPost';
import { getFormattingStyleFromColor } from '@/shared/utils/appColors';
import { PAGE_ICON_COLOR_DEFAULT } from '@/shared/utils/pageIcon';

export const getPostSchedulerCategory = ({ scheduler }: Pick<PublishPostOf<unknown>, 'scheduler'>) =>
  scheduler?.type === 'CATEGORY' ? scheduler.category : undefined;

export const getPostScheduledTimeFormattingStyle = ({ color }: { color?: string | null }) =>
  getFormattingStyleFromColor(color || PAGE_ICON_COLOR_DEFAULT.color);
