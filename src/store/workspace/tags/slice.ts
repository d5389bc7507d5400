import { TagApiService } from '@/api/commonServices';
import type { Tag } from '@/shared/records/tag';
import { bindEpic, service, watch } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentOrganizationId$ } from '@/store/core/operators';
import { spacesSelectors } from '../spaces/slice';
import { tagsEpics } from './epics';
import { createTagsReducer, type TagsState } from './reducer';
import { TagsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    tags: TagsState;
  }
}

export const tagsAdapter = createEntityAdapter<Tag>();

const initialState: TagsState = tagsAdapter.getInitialState({ loading: false, loaded: false });

export const tagsReducer = createTagsReducer(initialState, tagsAdapter);

export const tagsSelectors = new TagsSelectors((state) => state.tags, spacesSelectors);

export const tagsEpicBindings = {
  fetchActiveOrgItems: bindEpic(tagsEpics.fetchActiveOrgItems, currentOrganizationId$),
  fetchItems: bindEpic(tagsEpics.fetchItems, watch(tagsSelectors.state), service(TagApiService)),
} satisfies EpicBindings;
