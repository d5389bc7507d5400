import { useCallback, useState } from 'react';

/**
 * Pulling a list down empties it before it is read anew. When that fails, the rows of before come back: without a network
 * the member would be left with nothing. `listing` names what the rows belong to.
 */
export const useRowsBeforePull = <Row>(rows: readonly Row[], hasFailed: boolean, listing = '') => {
  const [before, setBefore] = useState({ rows, listing });
  const keepRows = useCallback(() => {
    if (rows.length > 0) setBefore({ rows, listing });
  }, [listing, rows]);
  const isLost = hasFailed && rows.length === 0 && before.listing === listing;
  return { rows: isLost ? before.rows : rows, keepRows };
};
