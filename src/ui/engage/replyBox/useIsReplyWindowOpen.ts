import { useEffect, useState } from 'react';
import { useLatestReturn } from '@/core/hooks/useLatestReturn';
import { dayjs } from '@/shared/utils/dayjs';
import { replyWindowAvailable } from '@/shared/utils/messages';
import { serviceNow } from '@/shared/utils/serviceClock';

// What a timer of a phone or browser can count.
const LONGEST_TIMER_MS = 2 ** 31 - 1;

/** Whether the network still takes an answer. It tells when the window closes while the member writes. */
export const useIsReplyWindowOpen = (end?: string) => {
  const [, redraw] = useState<object>();
  const returned = useLatestReturn();
  const isOpen = replyWindowAvailable(end);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each return arms a new timer
  useEffect(() => {
    if (!end || !isOpen) return;
    const rest = dayjs(end).diff(serviceNow()) + 1;
    if (rest > LONGEST_TIMER_MS) return;
    const timer = setTimeout(() => redraw({}), rest);
    return () => clearTimeout(timer);
  }, [end, isOpen, returned]);
  return isOpen;
};
