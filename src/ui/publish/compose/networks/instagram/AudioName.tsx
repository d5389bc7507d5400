import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { AUDIO_NAME_MAX_LENGTH } from '@/shared/compose/networks/instagram';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PaperTextInput } from '@/ui/shared/textInput/PaperTextInput';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { FieldHints } from '../../controls/FieldHints';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';

/** Under which name others find the sound of a reel. */
export const AudioName = deepMemo(
  ({ value, onChange, onBlur, disabled, formRef }: ComposeFieldProps<string>) => {
    const { formatMessage } = useIntl();
    const { fonts } = useTheme();
    const text = value ?? '';
    const isTooLong = text.length > AUDIO_NAME_MAX_LENGTH;
    const title = formatMessage({ id: 'compose.instagram.audioName.title' });
    return (
      <View>
        <BlockTitle left="audio" title={title} />
        <PaperTextInput
          ref={formRef}
          mode="outlined"
          accessibilityLabel={title}
          placeholder={formatMessage({ id: 'compose.instagram.audioName.placeholder' })}
          value={text}
          error={isTooLong}
          onChangeText={onChange}
          onBlur={onBlur}
          disabled={disabled}
          style={[styles.field, { fontSize: fonts.bodyMedium.fontSize }]}
        />
        <FieldHints
          type={isTooLong ? 'error' : 'info'}
          helper={formatMessage(
            { id: 'compose.instagram.audioName.helperText' },
            { max: AUDIO_NAME_MAX_LENGTH },
          )}
          counter={formatMessage(
            { id: 'compose.instagram.audioName.counterText' },
            { length: text.length, max: AUDIO_NAME_MAX_LENGTH },
          )}
        />
      </View>
    );
  },
);

const styles = StyleSheet.create({ field: { marginHorizontal: 16 } });
