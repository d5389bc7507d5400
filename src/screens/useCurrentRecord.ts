import { useCallback, useRef } from 'react';
import { useFocusEffect } from '@/core/hooks/page';
import type { StoreAction } from '@/store/core/actions';
import { useAppSelector, useAppStore } from '@/store/core/hooks';
import type { RootSelector } from '@/store/core/selectors';
import { spacesSelectors } from '@/store/workspace/spaces/slice';

interface Records {
  currentItemId: RootSelector<string | undefined>;
  setCurrentItemId: (id: string) => StoreAction;
  reread: (id: string) => StoreAction;
}

/**
 * Names the record of the page in front to the store, which reads it anew when the live connection was lost. It does so for
 * that one alone: whoever comes back to it from the page of another one has it read then. Also gives the function that does
 * this, for pages that others lie over.
 */
export const useCurrentRecord = (
  { currentItemId, reread, setCurrentItemId }: Records,
  id: string,
  isHeld: boolean,
) => {
  const store = useAppStore();
  const spaceId = useAppSelector(spacesSelectors.currentItemId);
  const wasCurrent = useRef(false);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another space forgets the mark
  const mark = useCallback(() => {
    if (!isHeld) return;
    const isBack = wasCurrent.current && currentItemId(store.getState()) !== id;
    wasCurrent.current = true;
    store.dispatch(setCurrentItemId(id));
    if (isBack) store.dispatch(reread(id));
  }, [currentItemId, id, isHeld, reread, setCurrentItemId, spaceId, store]);
  useFocusEffect(mark);
  return mark;
};
