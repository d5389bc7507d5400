import { useEffect, useEffectEvent, useState } from 'react';
import type { Observable } from 'rxjs';
import { untilAnswered } from '@/api/http/untilAnswered';

const NONE: never[] = [];

/** What a channel offers to choose from. Another function reads it anew, from an empty list. */
export const useChannelList = <Item>(
  read: (() => Observable<Item[] | null | undefined>) | undefined,
  onRead?: (items: Item[]) => void,
): Item[] => {
  const [items, setItems] = useState<Item[]>(NONE);
  const tell = useEffectEvent((found: Item[]) => onRead?.(found));
  useEffect(() => {
    setItems(NONE);
    // Until it comes the list is empty, and the choice as it is.
    const reading = read?.()
      .pipe(untilAnswered())
      .subscribe((found) => {
        tell(found ?? NONE);
        setItems(found ?? NONE);
      });
    return () => reading?.unsubscribe();
  }, [read]);
  return items;
};
