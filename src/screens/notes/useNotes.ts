import { useCallback } from 'react';
import { Keyboard } from 'react-native';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { drafts } from '@/core/drafts/drafts';
import type { Story } from '@/shared/records/story';
import { entityStoriesActions } from '@/store/workspace/entityStories/actions';
import { useParallelRequests } from '@/ui/shared/form/useParallelRequests';
import type { NotesEditorValue } from '@/ui/shared/notesEditor/NotesEditor';
import type { BeginErrand } from '../failures/useBeginErrand';

interface AddOptions {
  onAdded?: () => void;
  /** However it ended. */
  onEnd?: () => void;
}

/** Writes and deletes the team's notes on a conversation, a contact or a post. */
export const useNotes = (entityType: 'conversation' | 'contact' | 'publishPost', begin: BeginErrand) => {
  const { track } = useAnalytics();
  const ask = useParallelRequests(begin);

  const addNote = useCallback(
    (id: string, story: NotesEditorValue['story'], { onAdded, onEnd }: AddOptions) => {
      Keyboard.dismiss();
      const draft = drafts.of(id, 'note');
      const tell = () => {
        // Mostly empty by now: the app's store clears up by itself.
        draft.sent(story);
        onAdded?.();
        track('Story Comment Added', {
          category: 'Story',
          props: { entityType, mediaAttached: false, isExternal: false },
        });
      };
      ask(entityStoriesActions.createItem, { id, story }, tell, {
        draft,
        begin: () => begin('note'),
        onEnd,
      });
    },
    [ask, begin, entityType, track],
  );

  const deleteNote = useCallback(
    (story: Story, onDeleted: () => void) =>
      ask(entityStoriesActions.deleteItem, story, () => {
        onDeleted();
        track('Story Comment Deleted', {
          category: 'Story',
          props: {
            entityType,
            mediaAttached: (story.attachments?.length ?? 0) > 0,
            isExternal: story.external ?? false,
          },
        });
      }),
    [ask, entityType, track],
  );

  return { addNote, deleteNote };
};
