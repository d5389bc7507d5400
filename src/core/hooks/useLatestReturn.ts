import { useCallback, useState } from 'react';
import { useReturnToApp } from './useReturnToApp';

/**
 * Draws the caller anew each time that the member returns to the app: what it tells of the time may be hours old, and the
 * timers of a phone stand still while it sleeps. What it gives is another one after each return, for effects that wait.
 */
export const useLatestReturn = () => {
  const [latest, setLatest] = useState<object>();
  useReturnToApp(useCallback(() => setLatest({}), []));
  return latest;
};
