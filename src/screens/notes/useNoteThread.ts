import { useCallback, useRef, useState } from 'react';
import type { FlatList } from 'react-native';
import type { Story } from '@/shared/records/story';
import { useSelectorFor } from '@/store/core/hooks';
import { entityStoriesSelectors } from '@/store/workspace/entityStories/slice';
import type { NotesEditorValue } from '@/ui/shared/notesEditor/NotesEditor';
import { useBeginErrand } from '../failures/useBeginErrand';
import { useNotes } from './useNotes';
import { useSettleDrafts } from './useSettleDrafts';

/** For a page that lists the notes on a record, the oldest first, above the editor for the next one. */
export const useNoteThread = (entityType: 'contact' | 'publishPost', recordId: string, name: string) => {
  const begin = useBeginErrand(recordId, name);
  const { addNote, deleteNote } = useNotes(entityType, begin);
  const [isSending, setSending] = useState(false);
  const ref = useRef<FlatList<Story>>(null);
  const isNoteNew = useRef(false);
  const notes = useSelectorFor(() => entityStoriesSelectors.commentStories(recordId), [recordId]);
  useSettleDrafts(recordId, notes);

  const addStory = useCallback(
    ({ story }: NotesEditorValue) => {
      setSending(true);
      addNote(recordId, story, {
        onAdded: () => {
          isNoteNew.current = true;
        },
        onEnd: () => setSending(false),
      });
    },
    [addNote, recordId],
  );
  const onContentSizeChange = useCallback(() => {
    if (isNoteNew.current) ref.current?.scrollToEnd();
    isNoteNew.current = false;
  }, []);

  return {
    list: { ref, onContentSizeChange },
    editor: { recordId, loading: isSending, onSubmit: addStory },
    deleteNote,
  };
};
