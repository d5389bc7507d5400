import { useCallback } from 'react';
import { useFocusEffect } from '@/core/hooks/page';
import { swipedRow } from '@/ui/shared/list/swipedRow';

/** Closes the row that stands open when the member leaves the calling screen. */
export const useCloseSwipedRow = () => useFocusEffect(useCallback(() => swipedRow.close, []));
