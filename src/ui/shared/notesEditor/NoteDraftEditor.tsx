import { useDraft } from '@/core/drafts/useDraft';
import { deepMemo } from '../deepMemo';
import { NotesEditor, type NotesEditorProps } from './NotesEditor';

interface Props extends Omit<NotesEditorProps, 'value' | 'ref'> {
  /** The conversation, contact or post that the note is about. */
  recordId: string;
}

/** The editor for a record's one unsent note, wherever the member writes it. It shows once the note has been read. */
export const NoteDraftEditor = deepMemo(({ recordId, loading = false, onChange, ...rest }: Props) => {
  const { value, version, isReady, isSending, write } = useDraft(recordId, 'note');
  if (!isReady) return null;
  return (
    <NotesEditor
      {...rest}
      key={`${recordId} ${version}`}
      value={value && { story: value }}
      loading={loading || isSending}
      onChange={(note) => {
        write(note.story);
        onChange?.(note);
      }}
    />
  );
});
