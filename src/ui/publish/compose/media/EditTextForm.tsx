import { View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PaperHelperText } from '@/ui/shared/textInput/PaperHelperText';
import { PaperTextInput, type PaperTextInputProps } from '@/ui/shared/textInput/PaperTextInput';
import type { ComposeFieldProps } from '../shared/ComposeFieldProps';

export enum EditTextMode {
  alt,
  description,
}

const MESSAGES = {
  [EditTextMode.alt]: 'compose.media.item.actions.editAltText',
  [EditTextMode.description]: 'compose.media.item.actions.editDescription',
} as const;

interface Props
  extends ComposeFieldProps<string>,
    Omit<PaperTextInputProps, keyof ComposeFieldProps<string> | 'ref' | 'mode' | 'onChangeText'> {
  mode: EditTextMode;
}

/** A text about a medium, with what it is good for. */
export const EditTextForm = deepMemo(({ value, onChange, formRef, name: _field, mode, ...input }: Props) => {
  const { formatMessage } = useIntl();
  const messages = MESSAGES[mode];
  return (
    <View>
      <PaperTextInput
        autoFocus
        label={formatMessage({ id: `${messages}.label` })}
        placeholder={formatMessage({ id: `${messages}.placeholder` })}
        {...input}
        ref={formRef}
        mode="outlined"
        multiline
        numberOfLines={2}
        value={value ?? ''}
        onChangeText={onChange}
      />
      <PaperHelperText>{formatMessage({ id: `${messages}.description` })}</PaperHelperText>
    </View>
  );
});
