import { useEffect, useEffectEvent, useState } from 'react';
import { defer, finalize, type Observable, of } from 'rxjs';
import { timerOp } from '@/shared/utils/timerOp';

export interface LocationOption {
  id: string;
  name: string;
  /** The address on one line, where the network tells it. */
  singleLineLocation?: string;
}

/** Asked for a text that is not empty. Another function starts another search, so it has to stay the same. */
export type FetchLocations<Option> = (text: string) => Observable<Option[] | null | undefined>;

interface Search<Option> {
  text: string;
  value?: Option | null;
  fetchItems: FetchLocations<Option>;
}

const SEARCH_DELAY_MS = 1_000;

/** The kept location, followed by what is found for the text. */
export const useLocations = <Option extends LocationOption>({ text, value, fetchItems }: Search<Option>) => {
  const [locations, setLocations] = useState<readonly Option[]>(value ? [value] : []);
  const [isBusy, setBusy] = useState(false);
  const keptId = value?.id;
  const show = useEffectEvent((found: readonly Option[]) =>
    setLocations(value ? [value, ...found.filter(({ id }) => id !== value.id)] : found),
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: another kept location is listed like a new search
  useEffect(() => {
    setBusy(true);
    const found$ = defer(() => (text ? fetchItems(text) : of([])));
    const searching = timerOp(SEARCH_DELAY_MS, found$)
      .pipe(finalize(() => setBusy(false)))
      // After a failure the member still sees what was found before.
      .subscribe({ next: (found) => show(found ?? []), error: () => {} });
    return () => searching.unsubscribe();
  }, [text, keptId, fetchItems]);
  return { locations, isBusy };
};
