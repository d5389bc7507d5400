import { type Ref, useEffect, useImperativeHandle } from 'react';
import { Controller, useForm } from 'react-hook-form';
import { View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { useSafeAreaInsets } from '@/platform/safeArea';
import type { Macro, MacroAction } from '@/shared/records/macro';
import type { MediaEntity } from '@/shared/records/media';
import { getMacrosText } from '@/shared/utils/getMacrosText';
import { SendButton } from '../buttons/SendButton';
import { Divider } from '../Divider';
import { deepMemo } from '../deepMemo';
import { useLateText } from '../textInput/useLateText';
import { useTheme } from '../theme/useTheme';
import { MentionsInput, type MentionsInputProps } from './MentionsInput';
import { MentionsInputWithMacros } from './MentionsInputWithMacros';

export interface NotesEditorValue {
  story: {
    /** With mentions as "{id}". */
    text: string;
    /** Carried along from the first value. */
    medias: MediaEntity[];
  };
  /** The macro picked last. */
  macroId?: string;
  /** Its actions, less those that the member removed. */
  macroActions?: MacroAction[] | null;
}

interface NotesEditorHandle {
  /** For the end of a send: empties the editor when given true. */
  resetForm(isSent: boolean): void;
}

type PartialValue = Partial<Omit<NotesEditorValue, 'story'>> & { story?: Partial<NotesEditorValue['story']> };

export interface NotesEditorProps
  extends Omit<MentionsInputProps, 'value' | 'onChangeText' | 'onChange' | 'sendButton'> {
  ref?: Ref<NotesEditorHandle>;
  /** A stored draft, read once. */
  value?: PartialValue | null;
  /** Receives the whole value after every change. */
  onChange?: (value: NotesEditorValue) => void;
  onSubmit?: (value: NotesEditorValue) => void;
  /** A send is under way. */
  loading?: boolean;
  /** Offers macros. */
  isMacroActions?: boolean;
  macros?: readonly Macro[];
  /** Whose name fills the placeholders of macros. */
  participant?: { name?: string } | null;
}

const toFormValue = (value?: PartialValue | null): NotesEditorValue => {
  const { story, macroId, macroActions = [] } = value ?? {};
  return { story: { text: story?.text ?? '', medias: story?.medias ?? [] }, macroId, macroActions };
};
const CHANGED_BY_HAND = { shouldValidate: true, shouldDirty: true, shouldTouch: true };

/** Writes an internal note for the team. */
export const NotesEditor = deepMemo(
  ({
    ref,
    value,
    onChange,
    onSubmit,
    loading = false,
    isMacroActions = false,
    macros,
    participant,
    ...rest
  }: NotesEditorProps) => {
    const intl = useIntl();
    const { colors } = useTheme();
    const { bottom } = useSafeAreaInsets();
    const form = useForm<NotesEditorValue>({ mode: 'all', defaultValues: toFormValue(value) });

    useEffect(() => {
      const subscription = form.watch(() => onChange?.(form.getValues()));
      return () => subscription.unsubscribe();
    }, [form, onChange]);

    const lateText = useLateText(loading, (text) => form.setValue('story.text', text, CHANGED_BY_HAND));
    useImperativeHandle(ref, () => ({
      resetForm: (isSent) => {
        if (!isSent) return;
        lateText.forget();
        form.reset(toFormValue());
      },
    }));

    // What is added to a note on its way would be taken for a new note.
    const pickMacro = (macro: Macro) => {
      if (loading) return;
      form.setValue('macroId', macro.id);
      form.setValue('macroActions', macro.actions);
      form.setValue('story.text', form.getValues('story.text') + getMacrosText(macro, participant));
    };
    const keepActions = (actions: MacroAction[]) => {
      if (loading) return;
      form.setValue('macroActions', actions, CHANGED_BY_HAND);
      if (actions.length === 0) form.setValue('macroId', undefined, CHANGED_BY_HAND);
    };

    const hasErrors = Object.keys(form.formState.errors).length > 0;
    const macroActions = form.watch('macroActions');
    return (
      <View style={{ backgroundColor: colors.warnSecondaryContainer, paddingBottom: bottom }}>
        <Divider />
        <Controller
          control={form.control}
          name="story.text"
          render={({ field }) => {
            const input = {
              ...rest,
              placeholder: intl.formatMessage({ id: 'notesEditor.placeholder' }),
              placeholderTextColor: colors.onSurfaceVariant,
              numberOfLines: 5,
              returnKeyType: 'default' as const,
              // What is typed while the note is on its way would vanish with it.
              editable: !loading,
              value: field.value ?? '',
              onChangeText: (text: string) => {
                if (!lateText.holdBack(text)) field.onChange(text);
              },
              sendButton: (
                <SendButton
                  accessibilityLabel={intl.formatMessage({ id: 'notesEditor.send' })}
                  loading={loading}
                  disabled={loading || hasErrors}
                  onPress={onSubmit && form.handleSubmit((note) => onSubmit(note))}
                />
              ),
            };
            return isMacroActions ? (
              <MentionsInputWithMacros
                {...input}
                macros={macros}
                macroActions={macroActions}
                onSelectMacro={pickMacro}
                onRemoveMacroActions={keepActions}
              />
            ) : (
              <MentionsInput {...input} />
            );
          }}
        />
      </View>
    );
  },
);
