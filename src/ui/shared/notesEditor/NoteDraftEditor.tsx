import { useState } from 'react';
import { View } from 'react-native';
import { useDraft } from '@/core/drafts/useDraft';
import { deepMemo } from '../deepMemo';
import { isInputFocused } from '../textInput/focusedInput';
import { NotesEditor, type NotesEditorProps } from './NotesEditor';
import { OlderWords } from './OlderWords';

interface Props extends Omit<NotesEditorProps, 'value' | 'ref'> {
  /** The conversation, contact or post that the note is about. */
  recordId: string;
  /** Whether the note can carry the actions of a macro. */
  canUseMacro?: boolean;
  /** Whoever opens it wants to write. The form that follows on a sent note does not ask for the keyboard. */
  autoFocus?: boolean;
}

/** The editor for a record's one unsent note, wherever the member writes it. */
export const NoteDraftEditor = deepMemo(
  ({
    recordId,
    canUseMacro = false,
    loading = false,
    autoFocus = false,
    onChange,
    onSubmit,
    ...rest
  }: Props) => {
    const { value, version, goesOn, isSending, write } = useDraft(recordId, 'note');
    const [firstVersion] = useState(version);
    const isOpening = autoFocus && version === firstVersion;
    const { macro, ...story } = value ?? {};
    return (
      <View>
        <OlderWords recordId={recordId} kind="note" />
        <NotesEditor
          {...rest}
          key={`${recordId} ${version}`}
          autoFocus={isOpening || (goesOn && isInputFocused())}
          value={{ story, ...(canUseMacro && macro && { macroId: macro.id, macroActions: macro.actions }) }}
          loading={loading || isSending}
          onChange={(note) => {
            const { macroId: id, macroActions: actions } = note;
            write({ ...note.story, ...(id && actions?.length && { macro: { id, actions } }) });
            onChange?.(note);
          }}
          onSubmit={(note) => {
            // A slip of the finger leaves no empty note behind. One that carries actions needs no words.
            const hasActions = canUseMacro && !!note.macroActions?.length;
            if (note.story.text.trim() || note.story.medias.length > 0 || hasActions) onSubmit?.(note);
          }}
        />
      </View>
    );
  },
);
