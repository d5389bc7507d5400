import type { ChannelAssociation, Contact } from '@/shared/records/contact';
import { spaceEntityActions } from '@/store/core/contextActions';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { dropWithOrganization, handleIdReads, type SpacelessState } from '@/store/core/spacelessReads';
import { contactsActions } from './actions';

export type ContactsState = EntityState<Contact> & SpacelessState;

const { banUser, fetchItem, followUser, updateCustomProperty, updateItem, updateTags } = contactsActions;

const putAssociation = (associations: readonly ChannelAssociation[], association: ChannelAssociation) =>
  associations.some(({ id }) => id === association.id)
    ? associations.map((other) => (other.id === association.id ? association : other))
    : [...associations, association];

export const createContactsReducer = (initialState: ContactsState, adapter: EntityAdapter<Contact>) => {
  const reducer = handleIdReads(createEntityReducer(initialState, adapter, contactsActions), fetchItem, {
    idOf: ({ payload }) => payload,
    isRestart: ({ meta }) => meta?.restart,
    store: (state, contact) => adapter.upsertOne(contact, state),
    remove: (state, id) => ({
      ...adapter.removeOne(id, state),
      currentItemId: state.currentItemId === id ? undefined : state.currentItemId,
    }),
  })
    .handleAction([banUser.success, followUser.success], (state, { payload, meta }) => {
      const { association, contactId } = payload;
      const ownId = association.externalId ?? meta?.payload.externalId;
      const isOwner = ({ externalId }: { externalId?: string }) => externalId === ownId;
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
      [updateItem.success, updateTags.success, updateCustomProperty.success],
      (state, { payload }) => adapter.addOne(payload, adapter.removeOne(payload.id, state)),
    )
    .handleAction(spaceEntityActions.setCurrentItemId, (state) =>
      state.currentItemId === undefined ? state : { ...state, currentItemId: undefined },
    );
  return dropWithOrganization(reducer, initialState);
};
