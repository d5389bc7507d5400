import { ProjectApiService } from '@/api/projectServices';
import { bindEpic, realtime, service, watch, watchEach } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentSpaceId$ } from '@/store/core/operators';
import { conversationMessagesSelectors } from '@/store/engage/conversationMessages/slice';
import { whenMediasEnd } from '@/store/publish/medias/slice';
import { projectsSelectors } from '../projects/slice';
import { projectSectionsEpics } from './epics';
import { keepSectionThread } from './keepSectionThread';
import { createProjectSectionsReducer } from './reducer';
import { refreshSectionConversations } from './refreshSectionConversations';
import type { ProjectSectionsState } from './sectionChanges';
import type { ProjectSectionEntity } from './sectionEntities';
import { sectionPostsEpics } from './sectionPostsEpics';
import { ProjectSectionsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    projectSections: ProjectSectionsState;
  }
}

export const projectSectionsAdapter = createEntityAdapter<ProjectSectionEntity>();

const initialState: ProjectSectionsState = projectSectionsAdapter.getInitialState({
  loading: false,
  loaded: false,
});

export const projectSectionsReducer = createProjectSectionsReducer(initialState, projectSectionsAdapter);

export const projectSectionsSelectors = new ProjectSectionsSelectors((state) => state.projectSections);

const threadById = watchEach((conversationId: string) =>
  conversationMessagesSelectors.itemById(conversationId),
);

const api = service(ProjectApiService);
const sections = watch(({ projectSections }) => projectSections.entities);

export const projectSectionsEpicBindings = {
  fetchSectionPosts: bindEpic(projectSectionsEpics.fetchSectionPosts, api, whenMediasEnd, sections),
  fetchSectionConversations: bindEpic(projectSectionsEpics.fetchSectionConversations, api),
  readSectionConversation: bindEpic(projectSectionsEpics.readSectionConversation, api),
  fetchSectionConversationMessages: bindEpic(
    projectSectionsEpics.fetchSectionConversationMessages,
    api,
    threadById,
    watch(({ associatedMessages }) => associatedMessages.entities),
  ),
  syncSectionThread: bindEpic(projectSectionsEpics.syncSectionThread),
  syncSectionThreadMessages: bindEpic(
    projectSectionsEpics.syncSectionThreadMessages,
    realtime,
    currentSpaceId$,
    threadById,
  ),
  refreshSectionConversation: bindEpic(projectSectionsEpics.refreshSectionConversation),
} satisfies EpicBindings;

/** What only this app does: reads again whatever it may have missed. */
export const projectSectionsUpkeepBindings = {
  catchUp: bindEpic(
    sectionPostsEpics.catchUp,
    currentSpaceId$,
    watch(projectsSelectors.currentSectionId),
    api,
    sections,
    watch(projectSectionsSelectors.stateLoading),
    realtime,
  ),
  refreshSectionConversations: bindEpic(
    refreshSectionConversations,
    currentSpaceId$,
    watch(projectsSelectors.currentSectionId),
    sections,
    realtime,
  ),
  keepSectionThread: bindEpic(keepSectionThread, realtime, currentSpaceId$, threadById),
} satisfies EpicBindings;
