import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { type SpacePrefs, spacePrefsActions } from './actions';

export type SpacePrefsState = EntityState<SpacePrefs>;

const { clearEngageReply, composeLastUsedProfiles, updateComposeValue, updateEngageReply, updateTimezone } =
  spacePrefsActions;

export const createSpacePrefsReducer = (
  initialState: SpacePrefsState,
  adapter: EntityAdapter<SpacePrefs>,
) => {
  const write = (state: SpacePrefsState, spaceId: string, changes: Partial<SpacePrefs>) =>
    adapter.upsertOne({ ...changes, id: spaceId }, state);
  const repliesOf = (state: SpacePrefsState, spaceId: string) =>
    entityOf(state.entities, spaceId)?.engageReplies;

  return createEntityReducer(initialState, adapter, spacePrefsActions)
    .handleAction(updateEngageReply, (state, { payload: { spaceId, id, data } }) =>
      write(state, spaceId, { engageReplies: { ...repliesOf(state, spaceId), [id]: { ...data } } }),
    )
    .handleAction(clearEngageReply, (state, { payload: { spaceId, id } }) => {
      const replies = repliesOf(state, spaceId);
      if (replies && !Object.hasOwn(replies, id)) return state;
      const { [id]: _cleared, ...engageReplies } = replies ?? {};
      return write(state, spaceId, { engageReplies });
    })
    .handleAction(updateComposeValue, (state, { payload }) => write(state, payload.spaceId, payload.data))
    .handleAction(composeLastUsedProfiles, (state, { payload }) =>
      write(state, payload.spaceId, { lastUsedProfiles: payload.profiles }),
    )
    .handleAction(updateTimezone, (state, { payload }) =>
      write(state, payload.spaceId, { timezone: payload.timezone }),
    );
};
