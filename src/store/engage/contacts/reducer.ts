import type { ChannelAssociation, Contact } from '@/shared/records/contact';
import { organizationEntityActions, spaceEntityActions } from '@/store/core/contextActions';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import {
  isUnavailableApiError,
  type SpacelessState,
  spacelessIdReads,
  spacelessLifetimeEndActions,
} from '@/store/core/spacelessReads';
import { contactsActions } from './actions';

export type ContactsState = EntityState<Contact> & SpacelessState;

const {
  banUserSuccess,
  fetchItem,
  fetchItemFail,
  fetchItemSuccess,
  followUserSuccess,
  updateCustomPropertySuccess,
  updateItemSuccess,
  updateTagsSuccess,
} = contactsActions;

const putAssociation = (associations: readonly ChannelAssociation[], association: ChannelAssociation) =>
  associations.some(({ id }) => id === association.id)
    ? associations.map((other) => (other.id === association.id ? association : other))
    : [...associations, association];

export const createContactsReducer = (initialState: ContactsState, adapter: EntityAdapter<Contact>) => {
  const remove = (state: ContactsState, id: string): ContactsState => ({
    ...adapter.removeOne(id, state),
    currentItemId: state.currentItemId === id ? undefined : state.currentItemId,
  });
  const { accepts, dismiss, finish, reset, setOrganization, start } = spacelessIdReads;

  return (
    createEntityReducer(initialState, adapter, contactsActions)
      .handleAction(fetchItem, (state, action) =>
        start(state, action.payload, action, action.payload, action.meta?.restart),
      )
      .handleAction(fetchItemSuccess, (state, { payload, meta }) => {
        const id = meta.payload;
        const finished = finish(state, id, meta);
        return accepts(state, id, meta) && payload.id === id
          ? adapter.upsertOne(payload, finished)
          : dismiss(finished, id, meta);
      })
      .handleAction(fetchItemFail, (state, { payload, meta }) => {
        const id = meta.payload;
        if (!accepts(state, id, meta)) return dismiss(state, id, meta);
        const finished = finish(state, id, meta, payload);
        return isUnavailableApiError(payload) ? remove(finished, id) : finished;
      })
      .handleAction([banUserSuccess, followUserSuccess], (state, { payload }) => {
        const { association, contactId } = payload;
        const isOwner = ({ externalId }: { externalId?: string }) => externalId === association.externalId;
        const profiles = entityOf(state.entities, contactId)?.profiles ?? [];
        const position = profiles.findIndex(isOwner);
        if (position < 0) return state;
        const changed = profiles.map((profile, i) =>
          i === position
            ? {
                ...profile,
                channelAssociations: putAssociation(profile.channelAssociations ?? [], association),
              }
            : profile,
        );
        return adapter.updateOne({ id: contactId, changes: { profiles: changed } }, state);
      })
      // The answer is the whole contact: what it lacks is gone.
      .handleAction(
        [updateItemSuccess, updateTagsSuccess, updateCustomPropertySuccess],
        (state, { payload }) => adapter.addOne(payload, adapter.removeOne(payload.id, state)),
      )
      .handleAction(spaceEntityActions.setCurrentItemId, (state) =>
        state.currentItemId === undefined ? state : { ...state, currentItemId: undefined },
      )
      .handleAction(organizationEntityActions.setCurrentItemId, (state, { payload }) =>
        setOrganization(state, initialState, payload.id),
      )
      .handleAction(spacelessLifetimeEndActions, (state) => reset(state, initialState))
  );
};
