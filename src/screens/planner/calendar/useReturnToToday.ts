import { useCallback, useEffect, useState } from 'react';
import { useFocusEffect } from '@/core/hooks/page';
import { dateFormatted } from '@/shared/utils/dateTexts';
import { useReturnToScreen } from '../useReturnToScreen';

/** For the calendar to get where it is going. */
const SETTLING_MS = 300;

/**
 * Brings the calendar to today whenever the member comes to it, or looks at other posts in it. While it settles, days
 * that pass by are nobody's choice.
 */
export const useReturnToToday = (contextKey: string | undefined, onDateChange: (day: string) => void) => {
  const [requested, setRequested] = useState(0);
  const [applied, setApplied] = useState(0);
  const [seenKey, setSeenKey] = useState(contextKey);

  const request = useCallback(() => setRequested((count) => count + 1), []);
  useFocusEffect(request);
  useReturnToScreen(request);
  useEffect(() => {
    if (!contextKey || contextKey === seenKey) return;
    setSeenKey(contextKey);
    request();
  }, [contextKey, request, seenKey]);

  useEffect(() => {
    if (requested === 0) return;
    onDateChange(dateFormatted());
    let timer: ReturnType<typeof setTimeout> | undefined;
    const idle = requestIdleCallback(() => {
      timer = setTimeout(() => setApplied(requested), SETTLING_MS);
    });
    return () => {
      cancelIdleCallback(idle);
      clearTimeout(timer);
    };
  }, [onDateChange, requested]);

  // The first list begins at today by itself, and stays when the first return has settled.
  const agendaListKey = String(Math.max(applied, 1));
  return { agendaListKey, isSettling: contextKey !== seenKey || applied !== requested };
};
