import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { DrawerItem } from '@/ui/shared/page/DrawerItem';

export const PlannerDrawerEmptySection = deepMemo(() => {
  const { formatMessage } = useIntl();
  return <DrawerItem label={formatMessage({ id: 'planner.noProjects' })} />;
});
