import type { ComponentProps, ReactNode, Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { deepMemo } from '../deepMemo';
import { Text } from '../Text';
import { useTheme } from '../theme/useTheme';
import { PaperTextInput, type PaperTextInputProps } from './PaperTextInput';
import type { TextInputHandle } from './PlainTextInput';

export interface TextInputProps extends Omit<PaperTextInputProps, 'ref' | 'error'> {
  errorMessage?: ReactNode;
  /** Leaves the error line out altogether. */
  hideError?: boolean;
  /** The field error of the form; marks the field and picks one of `fieldErrorMessages`. */
  fieldError?: { type?: string | number };
  fieldErrorMessages?: Record<string, ReactNode>;
  leftIcon?: ComponentProps<typeof PaperTextInput.Icon>;
  rightIcon?: ComponentProps<typeof PaperTextInput.Icon>;
  inputRef?: Ref<TextInputHandle>;
}

/** A text field with a reserved line for its error, so that nothing moves when one shows. */
export const TextInput = deepMemo(
  ({
    errorMessage,
    hideError,
    fieldError,
    fieldErrorMessages,
    leftIcon,
    rightIcon,
    left,
    right,
    inputRef,
    ...rest
  }: TextInputProps) => {
    const { colors, fonts } = useTheme();
    const fieldMessage = fieldError?.type !== undefined && fieldErrorMessages?.[fieldError.type];
    return (
      <View aria-disabled={rest.disabled || undefined}>
        <PaperTextInput
          {...rest}
          ref={inputRef}
          error={!!fieldError}
          left={left ?? (leftIcon && <PaperTextInput.Icon {...leftIcon} />)}
          right={right ?? (rightIcon && <PaperTextInput.Icon {...rightIcon} />)}
        />
        {!hideError && (
          <View style={[styles.errorLine, { minHeight: fonts.labelSmall.lineHeight + 8 }]}>
            <Text variant="labelSmall" accessibilityLiveRegion="polite" style={{ color: colors.error }}>
              {errorMessage}
              {fieldMessage}
            </Text>
          </View>
        )}
      </View>
    );
  },
);

const styles = StyleSheet.create({ errorLine: { paddingVertical: 4, paddingHorizontal: 16 } });
