import { filter, map, merge, mergeMap, type Observable, type OperatorFunction } from 'rxjs';
import type { ContactApiService } from '@/api/engageServices';
import type { ChannelAssociation } from '@/shared/records/contact';
import type { RequestCreator } from '@/store/core/actions';
import { whenOrganizationEnds } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { bringsRecord, changesRecord, readable, write, writeFields } from '@/store/core/requests';
import { askAgainWhen, rereadIfOvertaken } from '@/store/core/rereads';
import { readById } from '@/store/core/spacelessReads';
import { type ContactAssociation, type ContactProfile, contactsActions } from './actions';
import type { ContactsState } from './reducer';

const { banUser, fetchItem, followUser, updateCustomProperty, updateItem, updateTags } = contactsActions;

const whenWritten = (action$: Action$, id: string) =>
  merge(
    action$.pipe(isOfType([updateItem.success, updateTags.success, updateCustomProperty.success])),
    action$.pipe(isOfType([banUser.success, followUser.success])),
  ).pipe(filter(({ payload }) => ('contactId' in payload ? payload.contactId : payload.id) === id));

const changesContact =
  <P extends { id: string } | { contactId: string }, Answer>(
    request: RequestCreator<Answer, P>,
    call: (contactApi: ContactApiService, payload: P) => Observable<Answer>,
  ) =>
  (action$: Action$, contactApi: ContactApiService) => {
    const change = write(request, ({ payload }) => call(contactApi, payload), {
      until: whenOrganizationEnds(action$),
    });
    return action$.pipe(
      isOfType(request),
      mergeMap((action) => {
        const id = 'contactId' in action.payload ? action.payload.contactId : action.payload.id;
        const reread = () => fetchItem(id, { restart: true });
        return change(action).pipe(rereadIfOvertaken(whenWritten(action$, id), reread));
      }),
    );
  };

/** The answer about one profile of a contact may leave out which one it is, but names no other. */
const toAssociationOf =
  ({
    contactId,
    channelId,
    externalId,
  }: ContactProfile): OperatorFunction<ChannelAssociation, ContactAssociation> =>
  (answer$) =>
    answer$.pipe(
      readable(),
      bringsRecord(
        externalId,
        (one) => (one.channelId ?? channelId) === channelId && { id: one.externalId ?? externalId },
      ),
      map((association) => ({ contactId, association: { ...association, externalId } })),
    );

export const contactsEpics = {
  fetchItem: (action$: Action$, state$: Observable<ContactsState>, contactApi: ContactApiService) =>
    action$.pipe(
      isOfType(fetchItem),
      mergeMap(
        readById(state$, fetchItem, (id) =>
          askAgainWhen(whenWritten(action$, id), () => contactApi.fetchContact(id)),
        ),
      ),
    ),

  updateItem: changesContact(updateItem, (contactApi, { id, updates }) =>
    contactApi.updateContact(id, updates).pipe(changesRecord(id, () => contactApi.fetchContact(id))),
  ),
  updateTags: changesContact(updateTags, (contactApi, { id, tags }) =>
    contactApi.addTags(id, tags).pipe(changesRecord(id, () => contactApi.fetchContact(id))),
  ),

  banUser: changesContact(banUser, (contactApi, { isBanned, ...profile }) =>
    contactApi.banUser(profile.channelId, profile.externalId, isBanned).pipe(toAssociationOf(profile)),
  ),
  followUser: changesContact(followUser, (contactApi, { isFollowing, ...profile }) =>
    contactApi.followUser(profile.channelId, profile.externalId, isFollowing).pipe(toAssociationOf(profile)),
  ),

  updateCustomProperty: (action$: Action$, contactApi: ContactApiService) =>
    writeFields(action$, updateCustomProperty, contactApi, { until: whenOrganizationEnds(action$) }),
};
