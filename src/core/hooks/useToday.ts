import { useEffect, useState } from 'react';
import { dateFormatted } from '@/shared/utils/dateTexts';
import { dayjs } from '@/shared/utils/dayjs';
import { useLatestReturn } from './useLatestReturn';

/** The day of the device's calendar, "YYYY-MM-DD". At midnight it is another one. */
export const useToday = () => {
  const [, redraw] = useState<object>();
  const returned = useLatestReturn();
  const today = dateFormatted();
  // biome-ignore lint/correctness/useExhaustiveDependencies: each day and each return arm a new timer
  useEffect(() => {
    const timer = setTimeout(() => redraw({}), dayjs().endOf('day').diff(dayjs()) + 1);
    return () => clearTimeout(timer);
  }, [today, returned]);
  return today;
};
