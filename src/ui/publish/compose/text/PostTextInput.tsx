import { startTransition } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { type ComposeFormInnerValue, POST_TEXT_INPUT_DEFAULT_VALUE } from '@/shared/compose/formConverters';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PaperTextInput, type PaperTextInputProps } from '@/ui/shared/textInput/PaperTextInput';
import type { ComposeFieldProps } from '../shared/ComposeFieldProps';

type PostText = ComposeFormInnerValue['postText'];

interface Props extends ComposeFieldProps<PostText> {
  inputTextProps?: Omit<PaperTextInputProps, 'ref' | 'value' | 'onChangeText'>;
}

const LEAST_HEIGHT = 80;

/** Where a post is written. It grows with its text, up to a third of the screen. */
export const PostTextInput = deepMemo(
  ({ value, onChange, onBlur, formRef, disabled, inputTextProps = {} }: Props) => {
    const { formatMessage } = useIntl();
    const { height } = useWindowDimensions();
    const { multiline = true, style, outlineStyle, contentStyle, ...overrides } = inputTextProps;
    const placeholder = formatMessage({ id: 'postText.placeholder' });
    return (
      <PaperTextInput
        mode="outlined"
        placeholder={placeholder}
        numberOfLines={multiline ? undefined : 3}
        onBlur={onBlur}
        {...overrides}
        ref={formRef}
        multiline={multiline}
        disabled={overrides.disabled || disabled}
        value={value?.text ?? ''}
        // The text is kept at once. What else it changes on the page can be drawn after the letter.
        onChangeText={(text) =>
          startTransition(() => onChange({ ...POST_TEXT_INPUT_DEFAULT_VALUE, ...value, text }))
        }
        style={[styles.transparent, style]}
        outlineStyle={[styles.noOutline, outlineStyle]}
        contentStyle={[
          multiline && [
            styles.growing,
            { minHeight: LEAST_HEIGHT, maxHeight: Math.max(LEAST_HEIGHT, height * 0.3) },
          ],
          contentStyle,
        ]}
      />
    );
  },
);

const styles = StyleSheet.create({
  transparent: { backgroundColor: 'transparent' },
  noOutline: { borderWidth: 0, borderRadius: 0 },
  // A browser's field keeps its first height otherwise.
  growing: { fieldSizing: 'content' } as object,
});
