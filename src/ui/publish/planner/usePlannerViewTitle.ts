import { useIntl } from '@/i18n/useIntl';

/** The name of one of the planner's lists; empty while none is open. */
export const usePlannerViewTitle = (id: string | null | undefined): string => {
  const { formatMessage } = useIntl();
  return id ? formatMessage({ id: 'publish.planner.plannerMyViews.label' }, { id }) : '';
};
