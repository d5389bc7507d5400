import { filter, merge, mergeMap, type Observable, withLatestFrom } from 'rxjs';
import type { ContactApiService } from '@/api/engageServices';
import type { ChannelAssociation } from '@/shared/records/contact';
import type { StoreAction } from '@/store/core/actions';
import { type Action$, isOfType } from '@/store/core/operators';
import { askAgainWhen, whenSliceResets, write, writeEach, writeFields } from '@/store/core/requests';
import { createSpacelessIdReader } from '@/store/core/spacelessReads';
import { contactsActions } from './actions';
import type { ContactsState } from './reducer';

type State$ = Observable<ContactsState>;

const {
  banUser,
  fetchItem,
  fetchItemFail,
  fetchItemSuccess,
  followUser,
  updateCustomProperty,
  updateItem,
  updateTags,
} = contactsActions;

type Succeed = (answer: { contactId: string; association: ChannelAssociation }) => StoreAction;

const ofContact = (
  association: ChannelAssociation,
  succeed: Succeed,
  { payload: { contactId } }: StoreAction<{ contactId: string }>,
) => [succeed({ contactId, association })];

const whenWritten = (action$: Action$, id: string) =>
  merge(
    action$.pipe(isOfType([updateItem.success, updateTags.success, updateCustomProperty.success])),
    action$.pipe(isOfType([banUser.success, followUser.success])),
  ).pipe(filter(({ payload }) => ('contactId' in payload ? payload.contactId : payload.id) === id));

export const contactsEpics = {
  fetchItem: (action$: Action$, state$: State$, contactApi: ContactApiService) => {
    const read = createSpacelessIdReader(state$);
    return action$.pipe(
      isOfType(fetchItem),
      withLatestFrom(state$),
      mergeMap(([action, state]) =>
        read(
          action,
          action.payload,
          state,
          (id) => askAgainWhen(whenWritten(action$, id), () => contactApi.fetchContact(id)),
          (contact, start) => ({ result: fetchItemSuccess(contact, start), related: [] }),
          fetchItemFail,
        ),
      ),
    );
  },

  updateItem: (action$: Action$, state$: State$, contactApi: ContactApiService) =>
    writeEach(action$, updateItem, ({ payload }) => contactApi.updateContact(payload.id, payload.updates), {
      until: whenSliceResets(state$),
    }),

  updateTags: (action$: Action$, state$: State$, contactApi: ContactApiService) =>
    writeEach(action$, updateTags, ({ payload }) => contactApi.addTags(payload.id, payload.tags), {
      until: whenSliceResets(state$),
    }),

  banUser: (action$: Action$, state$: State$, contactApi: ContactApiService) =>
    writeEach(
      action$,
      banUser,
      ({ payload: { channelId, externalId, isBanned } }) =>
        contactApi.banUser(channelId, externalId, isBanned),
      { until: whenSliceResets(state$), results: ofContact },
    ),

  followUser: (action$: Action$, state$: State$, contactApi: ContactApiService) =>
    writeEach(
      action$,
      followUser,
      ({ payload: { channelId, externalId, isFollowing } }) =>
        contactApi.followUser(channelId, externalId, isFollowing),
      { until: whenSliceResets(state$), results: ofContact },
    ),

  updateCustomProperty: (action$: Action$, state$: State$, contactApi: ContactApiService) =>
    writeFields(
      action$,
      updateCustomProperty,
      write(
        updateCustomProperty,
        ({ payload: { entityId, fieldId, value } }) =>
          contactApi.updateCustomProperty(entityId, fieldId, value),
        { until: whenSliceResets(state$) },
      ),
    ),
};
