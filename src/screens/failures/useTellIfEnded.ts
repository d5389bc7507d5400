import { useEffect, useEffectEvent } from 'react';
import { AppState } from 'react-native';
import type { Ending } from '@/core/drafts/Errands';
import { hasTabs } from '@/platform/otherTabs';

/**
 * The system ends apps that nobody looks at. What waits there for the member, where no button leads to it, is told at the
 * next start: by its first words, and with the way back. `begin` answers nothing when nothing would be missed.
 */
export const useTellIfEnded = (begin: () => Ending | undefined) => {
  const leave = useEffectEvent(begin);
  useEffect(() => {
    // Another tab would take this one, which only waits behind it, for an app that has ended.
    if (hasTabs) return;
    let errand: Ending | undefined;
    const listener = AppState.addEventListener('change', (state) => {
      errand?.end();
      errand = state === 'background' ? leave() : undefined;
    });
    return () => {
      listener.remove();
      errand?.end();
    };
  }, []);
};
