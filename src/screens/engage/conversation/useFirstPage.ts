import { useEffect, useState } from 'react';
import { useSelectorFor } from '@/store/core/hooks';
import { conversationMessagesSelectors } from '@/store/engage/conversationMessages/slice';

export interface FirstPage {
  isHeld: boolean;
  /** It takes, or took, so long that the member looks for a sign of it. */
  isLate: boolean;
}

/** Most first pages are there before anybody would miss them. */
const PATIENCE_MS = 500;

/** How far the first page of a thread has come. */
export const useFirstPage = (conversationId: string): FirstPage => {
  const isHeld = useSelectorFor(
    () => conversationMessagesSelectors.loadedById(conversationId),
    [conversationId],
  );
  const [isLate, setIsLate] = useState(false);
  useEffect(() => {
    if (isHeld) return;
    const timer = setTimeout(() => setIsLate(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, [isHeld]);
  return { isHeld, isLate };
};
