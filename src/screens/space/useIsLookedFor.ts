import { createContext, useContext, useEffect, useState } from 'react';
import { EMPTY, type Observable } from 'rxjs';

/** Reads the member's spaces anew. Where nobody does, the list is as it is. */
export const SpacesRefresh = createContext<() => Observable<unknown>>(() => EMPTY);

/** Whether a space that the list lacks has been looked for: somebody may have let the member in since it was read. */
export const useIsLookedFor = (spaceId: string | undefined, isMissing: boolean) => {
  const readSpaces = useContext(SpacesRefresh);
  const [lookedFor, setLookedFor] = useState<string>();
  useEffect(() => {
    if (!isMissing) return;
    const end = () => setLookedFor(spaceId);
    const reading = readSpaces().subscribe({ error: end, complete: end });
    return () => reading.unsubscribe();
  }, [isMissing, readSpaces, spaceId]);
  return lookedFor === spaceId;
};
