import type { LinkInBioPage } from '@/shared/records/linkInBioPage';
import type { EntityId, StoreAction } from '@/store/core/actions';
import { spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { wicklinksActions } from './actions';

export type WicklinksState = EntityState<LinkInBioPage>;

const { deleteHeroImage, deleteItem, enableItem, fetchItem, fetchItems, updateItem, uploadHeroImage } =
  wicklinksActions;

export const createDezovuzisReducer = (
  initialState: WicklinksState,
  adapter: EntityAdapter<LinkInBioPage>,
) => {
  const setHeroImage = (
    state: WicklinksState,
    channelId: EntityId,
    heroImage: LinkInBioPage['heroImage'],
  ) => {
    const id = state.ids.find((pageId) => state.entities[pageId]?.channelId === channelId);
    return id ? adapter.updateOne({ id, changes: { heroImage } }, state) : state;
  };

  return createEntityReducer(initialState, adapter, wicklinksActions)
    .handleAction(fetchItems.success, (state, { payload }) => adapter.setAll(payload, state))
    .handleAction([fetchItem.success, enableItem.success], (state, { payload }: StoreAction<LinkInBioPage>) =>
      adapter.setOne(payload, state),
    )
    .handleAction(updateItem.success, (state, { payload }) => adapter.upsertOne(payload, state))
    .handleAction(deleteItem.success, (state, { payload: channelId }) =>
      adapter.removeMany((page) => page.channelId === channelId, state),
    )
    .handleAction(uploadHeroImage.success, (state, { payload: [channelId, heroImage] }) =>
      setHeroImage(state, channelId, heroImage),
    )
    .handleAction(deleteHeroImage.success, (state, { payload: channelId }) =>
      setHeroImage(state, channelId, undefined),
    )
    .handleAction(spaceEndActions, () => initialState);
};
