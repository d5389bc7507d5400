import { useCallback, useEffect, useRef, useState } from 'react';
import { type Observable, Subscription } from 'rxjs';

/** Loads a list portion by portion; the stream tells whether more is left. */
export const useApiLoading = (load$: Observable<{ loaded: boolean }>) => {
  const [loading, setLoading] = useState(false);
  const [loaded, setLoaded] = useState(false);
  // Beside the drawn flags: two calls within one render must start one load.
  const cell = useRef({ loading: false, loaded: false });
  const latest = useRef(load$);
  latest.current = load$;
  const subscription = useRef(new Subscription());

  useEffect(() => {
    subscription.current = new Subscription();
    return () => {
      subscription.current.unsubscribe();
      // A screen that React only takes down and sets up again has to be able to load.
      cell.current.loading = false;
    };
  }, []);

  const loadMore = useCallback(() => {
    if (cell.current.loading || cell.current.loaded) return;
    const end = () => {
      cell.current.loading = false;
      setLoading(false);
    };
    cell.current.loading = true;
    setLoading(true);
    subscription.current.add(
      latest.current.subscribe({
        next: (portion) => {
          cell.current.loaded = portion.loaded;
          setLoaded(portion.loaded);
        },
        complete: end,
        // The next call tries the same portion again.
        error: end,
      }),
    );
  }, []);

  return { loading, loaded, loadMore };
};
