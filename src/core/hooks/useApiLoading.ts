import { useCallback, useRef, useState } from 'react';
import type { Observable } from 'rxjs';
import { useOneAtATime } from './useOneAtATime';

/** Loads a list portion by portion; the stream tells whether more is left. A failed portion can be asked for again. */
export const useApiLoading = (load$: Observable<{ loaded: boolean }>) => {
  const { isBusy: loading, start } = useOneAtATime();
  const [loaded, setLoaded] = useState(false);
  const isLoaded = useRef(false);
  const latest = useRef(load$);
  latest.current = load$;

  const loadMore = useCallback(() => {
    if (isLoaded.current) return;
    start(latest.current, {
      next: (portion) => {
        isLoaded.current = portion.loaded;
        setLoaded(portion.loaded);
      },
    });
  }, [start]);

  return { loading, loaded, loadMore };
};
