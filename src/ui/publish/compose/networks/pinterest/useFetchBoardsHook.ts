import { useCallback } from 'react';
import { map } from 'rxjs';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { PinterestBoardApiService } from '@/api/publishServices';
import { useChannelAnswers } from '../../controls/useChannelAnswers';

/** The boards of each channel, and a function that asks for those of further channels. */
export const useFetchBoardsHook = () => {
  const boardApi = useApiService(PinterestBoardApiService);
  const read = useCallback(
    (id: string) => boardApi.getBoards(id).pipe(map((boards) => boards ?? [])),
    [boardApi],
  );
  return useChannelAnswers(read);
};
