import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { LinkedInConstants } from '@/shared/constants/LinkedInConstants';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PaperTextInput } from '@/ui/shared/textInput/PaperTextInput';
import { FieldHints } from '../../controls/FieldHints';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';

// Both networks have the same limit.
const { TITLE_MAX_CHARACTERS_COUNT: maxCount } = LinkedInConstants;

export const PinTitle = deepMemo(
  ({ value, onChange, onBlur, disabled, formRef }: ComposeFieldProps<string>) => {
    const { formatMessage } = useIntl();
    const text = value ?? '';
    return (
      <View>
        <PaperTextInput
          ref={formRef}
          mode="outlined"
          label={formatMessage({ id: 'compose.pinterest.pinTitle.label' })}
          placeholder={formatMessage({ id: 'compose.pinterest.pinTitle.placeholder' })}
          autoCapitalize="words"
          value={text}
          onChangeText={onChange}
          onBlur={onBlur}
          disabled={disabled}
          style={styles.field}
        />
        <FieldHints
          helper={formatMessage({ id: 'compose.pinterest.pinTitle.helperText' }, { maxCount })}
          counter={formatMessage(
            { id: 'compose.pinterest.pinTitle.pendingCount' },
            { count: text.length, maxCount },
          )}
        />
      </View>
    );
  },
);

const styles = StyleSheet.create({ field: { marginHorizontal: 16 } });
