import { map, type Observable } from 'rxjs';
import { ProjectApiService } from '@/api/projectServices';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentSpaceId$ } from '@/store/core/operators';
import type { RootState } from '@/store/core/rootState';
import { conversationMessagesSelectors } from '@/store/engage/conversationMessages/slice';
import { whenMediasEnd } from '@/store/publish/medias/slice';
import { projectSectionsEpics } from './epics';
import { createProjectSectionsReducer } from './reducer';
import type { ProjectSectionsState } from './sectionChanges';
import type { ProjectSectionEntity } from './sectionEntities';
import { ProjectSectionsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    projectSections: ProjectSectionsState;
  }
}

export const projectSectionsAdapter = createEntityAdapter<ProjectSectionEntity>({
  selectId: ({ id }) => id,
  sortComparer: false,
});

const initialState: ProjectSectionsState = projectSectionsAdapter.getInitialState({
  loading: false,
  loaded: false,
});

export const projectSectionsReducer = createProjectSectionsReducer(initialState, projectSectionsAdapter);

export const projectSectionsSelectors = new ProjectSectionsSelectors((state) => state.projectSections);

const threadById = (state$: Observable<RootState>) => (conversationId: string) =>
  state$.pipe(map(conversationMessagesSelectors.itemById(conversationId)));

export const projectSectionsEpicBindings = {
  fetchSectionPosts: (action$, state$, { ApiContainer }) =>
    projectSectionsEpics.fetchSectionPosts(
      action$,
      ApiContainer.get(ProjectApiService),
      whenMediasEnd(state$),
    ),
  fetchSectionConversations: (action$, _state$, { ApiContainer }) =>
    projectSectionsEpics.fetchSectionConversations(action$, ApiContainer.get(ProjectApiService)),
  readSectionConversation: (action$, _state$, { ApiContainer }) =>
    projectSectionsEpics.readSectionConversation(action$, ApiContainer.get(ProjectApiService)),
  fetchSectionConversationMessages: (action$, state$, { ApiContainer }) =>
    projectSectionsEpics.fetchSectionConversationMessages(
      action$,
      ApiContainer.get(ProjectApiService),
      threadById(state$),
      state$.pipe(map(({ associatedMessages }) => associatedMessages.entities)),
    ),
  syncSectionThread: (action$) => projectSectionsEpics.syncSectionThread(action$),
  syncSectionThreadMessages: (action$, state$, { pusher }) =>
    projectSectionsEpics.syncSectionThreadMessages(
      action$,
      pusher,
      currentSpaceId$(state$),
      threadById(state$),
    ),
  refreshSectionConversation: (action$) => projectSectionsEpics.refreshSectionConversation(action$),
} satisfies EpicBindings;
