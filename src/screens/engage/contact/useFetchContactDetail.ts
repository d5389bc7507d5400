import { useEffect, useMemo, useState } from 'react';
import type { ApiError } from '@/api/http/ApiError';
import {
  failedGuard,
  type NavigationGuardState,
  NavigationGuardStateType,
} from '@/core/hooks/useNavigationGuardState';
import { useSelectorFor, useStoreRequest } from '@/store/core/hooks';
import { contactsActions } from '@/store/engage/contacts/actions';
import { contactsSelectors } from '@/store/engage/contacts/slice';
import { useCurrentRecord } from '../../useCurrentRecord';

const CONTACTS = {
  currentItemId: contactsSelectors.currentItemId,
  setCurrentItemId: contactsActions.setCurrentItemId,
  reread: (id: string) => contactsActions.fetchItem(id, { restart: true }),
};

/** Reads the contact and makes it the current one. One that is held shows at once, meanwhile. */
export const useFetchContactDetail = (contactId: string): NavigationGuardState => {
  const request = useStoreRequest();
  const isHeld = useSelectorFor(() => contactsSelectors.loadedById(contactId), [contactId]);
  const [failure, setFailure] = useState<{ contactId: string; error: ApiError }>();

  useEffect(() => {
    const reading = request(contactsActions.fetchItem, contactId).subscribe({
      error: (error: ApiError) => setFailure({ contactId, error }),
    });
    return () => reading.unsubscribe();
  }, [contactId, request]);

  useCurrentRecord(CONTACTS, contactId, isHeld);

  const error = failure?.contactId === contactId ? failure.error : undefined;
  return useMemo(() => {
    if (isHeld) return { type: NavigationGuardStateType.success };
    if (!error) return { type: NavigationGuardStateType.pending };
    return failedGuard(error);
  }, [error, isHeld]);
};
