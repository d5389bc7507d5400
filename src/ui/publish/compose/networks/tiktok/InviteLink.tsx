import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PaperHelperText } from '@/ui/shared/textInput/PaperHelperText';
import { PaperTextInput } from '@/ui/shared/textInput/PaperTextInput';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';

/** The link by which the post joins a brand's campaign. */
export const InviteLink = deepMemo(
  ({ value, onChange, onBlur, disabled, formRef }: ComposeFieldProps<string>) => {
    const { formatMessage } = useIntl();
    const label = formatMessage({ id: 'compose.tiktok.ttoInviteLink.label' });
    return (
      <View>
        <PaperTextInput
          ref={formRef}
          mode="outlined"
          label={label}
          placeholder={label}
          autoCapitalize="none"
          keyboardType="url"
          textContentType="URL"
          value={value ?? ''}
          onChangeText={onChange}
          onBlur={onBlur}
          disabled={disabled}
          style={styles.field}
        />
        <PaperHelperText>{formatMessage({ id: 'compose.tiktok.ttoInviteLink.hint' })}</PaperHelperText>
      </View>
    );
  },
);

const styles = StyleSheet.create({ field: { marginHorizontal: 16 } });
