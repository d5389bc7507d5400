import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PaperTextInput } from '@/ui/shared/textInput/PaperTextInput';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';

/** Where the pin leads. */
export const PinLink = deepMemo(
  ({ value, onChange, onBlur, disabled, formRef }: ComposeFieldProps<string>) => {
    const { formatMessage } = useIntl();
    return (
      <PaperTextInput
        ref={formRef}
        mode="outlined"
        label={formatMessage({ id: 'compose.pinterest.pinLink.label' })}
        placeholder={formatMessage({ id: 'compose.pinterest.pinLink.placeholder' })}
        autoCapitalize="none"
        keyboardType="url"
        textContentType="URL"
        value={value ?? ''}
        onChangeText={onChange}
        onBlur={onBlur}
        disabled={disabled}
        style={styles.field}
      />
    );
  },
);

const styles = StyleSheet.create({ field: { marginHorizontal: 16 } });
