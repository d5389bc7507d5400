import { filter, map, merge, mergeMap, type Observable, withLatestFrom } from 'rxjs';
import type { ContactApiService } from '@/api/engageServices';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { Contact } from '@/shared/records/contact';
import { whenSpaceEnds } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { read, toList } from '@/store/core/requests';
import { whenSliceWritten } from '@/store/core/rereads';
import { contactsActions } from '@/store/engage/contacts/actions';
import { contactsPageActions } from './actions';
import type { ContactsPageState } from './reducer';

const { fetchItems, stateLoaded, stateLoading, updateFilters } = contactsPageActions;
const limit = CommonConstants.API_LIST_ITEMS_LIMIT;

export const contactsPageEpics = {
  fetchItems: (action$: Action$, state$: Observable<ContactsPageState>, contactApi: ContactApiService) =>
    action$.pipe(
      isOfType(fetchItems),
      withLatestFrom(state$),
      filter(([, { loaded }]) => !loaded),
      mergeMap(([action, { filters, ids }]) =>
        read(
          action$,
          fetchItems,
          ({ payload: spaceId }) => contactApi.fetchContacts(spaceId, { filters, skip: ids.length, limit }),
          {
            changed: whenSliceWritten(action$, contactsActions.updateItem),
            until: merge(whenSpaceEnds(action$), action$.pipe(isOfType(updateFilters))),
            loading: stateLoading,
            results: (answer, succeed) => {
              const contacts = toList(answer) as Contact[];
              return [
                contactsActions.upsertMany(contacts),
                succeed(contacts),
                stateLoaded(contacts.length < limit),
              ];
            },
          },
        )(action),
      ),
    ),

  updateFilters: (action$: Action$) =>
    action$.pipe(
      isOfType(updateFilters),
      map(({ payload: { spaceId } }) => fetchItems(spaceId)),
    ),
};
