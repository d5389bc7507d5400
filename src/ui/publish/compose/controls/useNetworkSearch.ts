import { useEffect, useEffectEvent, useState } from 'react';
import { defer, finalize, identity, type Observable, of } from 'rxjs';
import type { ApiError } from '@/api/http/ApiError';
import { untilAnswered } from '@/api/http/untilAnswered';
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
  /**
   * Hears of a failure, after which the list is empty. Else what was found before stays, and the search goes on by itself:
   * who sees no message would take it that nothing was found.
   */
  onFail?: (error: ApiError) => void;
}

export interface NetworkSearch<Item> {
  text: string;
  setText: (text: string) => void;
  items: readonly Item[];
  isSearching: boolean;
  /** The network knows nothing by this text. */
  hasFoundNothing: boolean;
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
  const [answeredText, setAnsweredText] = useState('');
  const keptId = kept?.id;

  const show = useEffectEvent((found: readonly Item[] | null | undefined) => {
    const others = (found ?? []).filter(({ id }) => id !== keptId);
    setItems(kept ? [kept, ...others] : others);
  });
  const goesOn = !onFail;
  const fail = useEffectEvent((error: ApiError) => {
    show([]);
    onFail?.(error);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another kept item makes another list
  useEffect(() => {
    const found$ = text.length < shortestText ? of([]) : defer(() => find(text));
    const searching = timerOp(SEARCH_DELAY_MS, found$)
      .pipe(
        initialize(() => setIsSearching(true)),
        finalize(() => setIsSearching(false)),
        goesOn ? untilAnswered() : identity,
      )
      .subscribe({
        next: (found) => {
          show(found);
          setAnsweredText(text);
        },
        error: fail,
      });
    return () => searching.unsubscribe();
  }, [text, find, keptId, shortestText]);

  const isAnswered = text.length >= shortestText && text === answeredText;
  return { text, setText, items, isSearching, hasFoundNothing: isAnswered && items.length === 0 };
};
