import { useEffect, useEffectEvent, useState } from 'react';
import { finalize, type Observable, of } from 'rxjs';
import type { ApiError } from '@/api/http/ApiError';
import { timerOp } from '@/shared/utils/timerOp';
import { initialize } from '@/store/core/operators';

const SEARCH_DELAY_MS = 1_000;

interface Options<Item> {
  /** Another function searches anew: it should stay the same until there is something else to search. */
  find: (text: string) => Observable<readonly Item[] | null | undefined>;
  /** Listed first, whatever is found. */
  kept?: Item | null;
  /** A shorter text finds nothing, and nobody is asked. */
  shortestText?: number;
  /** Hears of a failure, after which the list is empty. Else what was found before stays, without a word. */
  onFail?: (error: ApiError) => void;
}

export interface NetworkSearch<Item> {
  text: string;
  setText: (text: string) => void;
  items: readonly Item[];
  isSearching: boolean;
}

/** Looks for places, pages or people on a network while the member types. Only the answer to the latest text counts. */
export const useNetworkSearch = <Item extends { id: string }>({
  find,
  kept,
  shortestText = 1,
  onFail,
}: Options<Item>): NetworkSearch<Item> => {
  const [text, setText] = useState('');
  const [items, setItems] = useState<readonly Item[]>(kept ? [kept] : []);
  const [isSearching, setIsSearching] = useState(false);
  const keptId = kept?.id;

  const show = useEffectEvent((found: readonly Item[] | null | undefined) => {
    const others = (found ?? []).filter(({ id }) => id !== keptId);
    setItems(kept ? [kept, ...others] : others);
  });
  const fail = useEffectEvent((error: ApiError) => {
    if (!onFail) return;
    show([]);
    onFail(error);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another kept item makes another list
  useEffect(() => {
    const found$ = text.length < shortestText ? of([]) : find(text);
    const searching = timerOp(SEARCH_DELAY_MS, found$)
      .pipe(
        initialize(() => setIsSearching(true)),
        finalize(() => setIsSearching(false)),
      )
      .subscribe({ next: show, error: fail });
    return () => searching.unsubscribe();
  }, [text, find, keptId, shortestText]);

  return { text, setText, items, isSearching };
};
