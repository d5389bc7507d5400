import { isNotFound } from '@/api/http/ApiError';
import type { Own, OwnFailure, OwnSuccess } from './actions';
import { isFilteredOut, type ProjectSectionsState, type SectionChanges, sectionOf } from './sectionChanges';
import type { SectionThreadState } from './sectionEntities';

type State = ProjectSectionsState;
type Read = NonNullable<SectionThreadState['read']>;

const threadReadOf = ({ conversationId, read = 'pending' }: SectionThreadState, id: string) =>
  conversationId === id ? read : 'pending';

/** The conversation that was opened from an inbox section. */
export const createThreadHandlers = ({ change, dropSectionConversations }: SectionChanges) => {
  const setThreadRead = (
    state: State,
    sectionId: string,
    conversationId: string,
    toNext: (read: Read) => Read,
  ) => {
    const section = sectionOf(state, sectionId, 'engageInbox');
    if (section?.thread.conversationId !== conversationId) return state;
    const current = section.thread.read ?? 'pending';
    const read = toNext(current);
    return read === current ? state : change(state, section, { thread: { ...section.thread, read } });
  };

  const settleSectionThread = (
    state: State,
    { sectionId, conversationId, cursorType }: Own<'fetchSectionConversationMessages'>['payload'],
    failed: boolean,
  ) => {
    const section = sectionOf(state, sectionId, 'engageInbox');
    if (section?.thread.conversationId !== conversationId) return state;
    const { failedCursorType: _earlier, ...thread } = section.thread;
    const failedCursorType = failed && cursorType ? { failedCursorType: cursorType } : undefined;
    return change(state, section, { thread: { ...thread, loading: false, failed, ...failedCursorType } });
  };

  return {
    sectionConversationRemoved: (
      state: State,
      { payload: { sectionId, conversationId } }: Own<'removeSectionConversation'>,
    ) =>
      dropSectionConversations(
        setThreadRead(state, sectionId, conversationId, () => 'gone'),
        (section, id) => section.id === sectionId && id === conversationId,
      ),

    sectionConversationReading: (
      state: State,
      { payload: { sectionId, conversationId } }: Own<'readSectionConversation'>,
    ) => {
      const section = sectionOf(state, sectionId, 'engageInbox');
      if (section?.thread.conversationId === conversationId) {
        const isFound = section.thread.read === 'found';
        return setThreadRead(state, sectionId, conversationId, () => (isFound ? 'found' : 'pending'));
      }
      const thread = { conversationId, loading: false, failed: false, read: 'pending' } as const;
      return change(state, section, { thread });
    },

    sectionConversationRead: (
      state: State,
      { payload: conversation, meta }: OwnSuccess<'readSectionConversation'>,
    ) => {
      const { sectionId } = meta.payload;
      const { id: readId, state: conversationState } = conversation;
      return dropSectionConversations(
        setThreadRead(state, sectionId, readId, () => 'found'),
        (section, id) =>
          section.id === sectionId && id === readId && isFilteredOut(section, conversationState),
      );
    },

    sectionConversationReadFailed: (
      state: State,
      { payload: error, meta }: OwnFailure<'readSectionConversation'>,
    ) => {
      // A conversation that is gone has been taken out already.
      if (isNotFound(error)) return state;
      const { sectionId, conversationId } = meta.payload;
      return setThreadRead(state, sectionId, conversationId, (read) =>
        read === 'found' ? 'found' : 'failed',
      );
    },

    sectionThreadFetching: (state: State, { payload }: Own<'fetchSectionConversationMessages'>) => {
      const { sectionId, conversationId, cursorType } = payload;
      const section = sectionOf(state, sectionId, 'engageInbox');
      if (cursorType === 'before' || !section) return state;
      const read = threadReadOf(section.thread, conversationId);
      return change(state, section, { thread: { conversationId, loading: true, failed: false, read } });
    },

    sectionThreadFetched: (
      state: State,
      { meta: { payload } }: OwnSuccess<'fetchSectionConversationMessages'>,
    ) => {
      if (payload.cursorType !== 'before') return settleSectionThread(state, payload, false);
      // Newer messages that came by themselves make up for a first page that failed, but for no older one.
      const thread = sectionOf(state, payload.sectionId, 'engageInbox')?.thread;
      const isMadeUpFor = thread?.failed && !thread.loading && !thread.failedCursorType;
      return isMadeUpFor ? settleSectionThread(state, payload, false) : state;
    },

    sectionThreadFailed: (
      state: State,
      { meta: { payload } }: OwnFailure<'fetchSectionConversationMessages'>,
    ) => (payload.cursorType === 'before' ? state : settleSectionThread(state, payload, true)),
  };
};
