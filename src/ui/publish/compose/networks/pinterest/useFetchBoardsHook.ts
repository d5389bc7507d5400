import { useCallback, useEffect, useRef, useState } from 'react';
import { catchError, of, Subscription } from 'rxjs';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { PinterestBoardApiService } from '@/api/publishServices';
import type { Board } from './Item';

type BoardsByProfile = Record<string, Board[]>;

/** The boards of each channel, and a function that asks for those of further channels. Each is asked for once. */
export const useFetchBoardsHook = (): [BoardsByProfile, (profiles: readonly { id: string }[]) => void] => {
  const boardApi = useApiService(PinterestBoardApiService);
  const [boards, setBoards] = useState<BoardsByProfile>({});
  const asked = useRef(new Set<string>()).current;
  const reading = useRef(new Subscription());

  useEffect(() => {
    reading.current = new Subscription();
    return () => {
      reading.current.unsubscribe();
      asked.clear();
    };
  }, [asked]);

  const requestBoards = useCallback(
    (profiles: readonly { id: string }[]) => {
      for (const { id } of profiles) {
        if (asked.has(id)) continue;
        asked.add(id);
        reading.current.add(
          boardApi
            .getBoards(id)
            .pipe(catchError(() => of([])))
            .subscribe((found) => setBoards((others) => ({ ...others, [id]: found ?? [] }))),
        );
      }
    },
    [asked, boardApi],
  );
  return [boards, requestBoards];
};
