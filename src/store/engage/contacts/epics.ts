import { filter, map, merge, mergeMap, type Observable, type OperatorFunction } from 'rxjs';
import type { ContactApiService } from '@/api/engageServices';
import type { ChannelAssociation } from '@/shared/records/contact';
import type { RequestCreator } from '@/store/core/actions';
import { whenOrganizationEnds } from '@/store/core/lifetimes';
import { type Action$, isAnswer, isOfType } from '@/store/core/operators';
import { changesRecord, write, writeFields } from '@/store/core/requests';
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

/** Blocking and following on one channel answer with the same record; on two they undo nothing of each other. */
const whenChannelWritten = (action$: Action$, { channelId, externalId }: ContactProfile) =>
  action$.pipe(
    isAnswer([banUser.success, followUser.success]),
    filter(({ meta: { payload } }) => payload.channelId === channelId && payload.externalId === externalId),
  );

const changesContact =
  <P extends { id: string } | ContactProfile, Answer>(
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
        const { payload } = action;
        const [id, overtaken$] =
          'contactId' in payload
            ? [payload.contactId, whenChannelWritten(action$, payload)]
            : [payload.id, whenWritten(action$, payload.id)];
        return change(action).pipe(rereadIfOvertaken(overtaken$, () => fetchItem(id, { restart: true })));
      }),
    );
  };

/** The answer about one profile of a contact may leave out which one it is, but names no other. */
const changesAssociation =
  (
    contactApi: ContactApiService,
    { contactId, channelId, externalId }: ContactProfile,
  ): OperatorFunction<ChannelAssociation, ContactAssociation> =>
  (answer$) => {
    const isMeant = (one: Partial<ChannelAssociation>) =>
      Object.keys(one).length > 0 &&
      (one.channelId ?? channelId) === channelId &&
      (one.externalId ?? externalId) === externalId;
    const readAnew = () =>
      contactApi.fetchContact(contactId).pipe(
        mergeMap(({ profiles }) =>
          (profiles ?? [])
            .flatMap(({ channelAssociations }) => channelAssociations ?? [])
            .filter(isMeant)
            .slice(0, 1),
        ),
      );
    return answer$.pipe(
      changesRecord(contactId, readAnew, isMeant),
      map((association) => ({ contactId, association })),
    );
  };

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
    contactApi
      .banUser(profile.channelId, profile.externalId, isBanned)
      .pipe(changesAssociation(contactApi, profile)),
  ),
  followUser: changesContact(followUser, (contactApi, { isFollowing, ...profile }) =>
    contactApi
      .followUser(profile.channelId, profile.externalId, isFollowing)
      .pipe(changesAssociation(contactApi, profile)),
  ),

  updateCustomProperty: (action$: Action$, contactApi: ContactApiService) =>
    writeFields(action$, updateCustomProperty, contactApi, (id) => contactApi.fetchContact(id), {
      until: whenOrganizationEnds(action$),
    }),
};
