import type { PageIcon } from '@/shared/records/pageIcon';
import type { Tagging } from '@/shared/records/tag';
import { APP_COLOR_DEFAULT, APP_COLORS } from '@/shared/utils/appColors';
import { pageIconRandom } from '@/shared/utils/pageIcon';

export const getManageTaskFormInitialValue = () => ({
  assignees: [] as string[],
  attachments: [] as unknown[],
  description: '',
  boards: [] as string[],
  date: null as string | null,
  icon: pageIconRandom() as PageIcon,
  medias: [] as unknown[],
  name: '',
  taggings: [] as Tagging[],
  watchers: [] as string[],
  isCompleted: false,
  color: (APP_COLORS[0] ?? APP_COLOR_DEFAULT).name as string,
});

type ManageTaskFormValue = ReturnType<typeof getManageTaskFormInitialValue>;

export const MANAGE_TASK_FORM_KEYS = Object.keys(
  getManageTaskFormInitialValue(),
) as (keyof ManageTaskFormValue)[];

/** What the form edits of a task. */
export const extractManageTaskFormValue = (task: object): Partial<ManageTaskFormValue> =>
  Object.fromEntries(
    Object.entries(task).filter(([key]) => (MANAGE_TASK_FORM_KEYS as string[]).includes(key)),
  );
