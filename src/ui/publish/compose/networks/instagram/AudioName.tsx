import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { AUDIO_NAME_MAX_LENGTH } from '@/shared/compose/networks/instagram';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PaperTextInput } from '@/ui/shared/textInput/PaperTextInput';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { FieldHints } from '../../controls/FieldHints';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';

/** Leaves no half of an emoji at the end. */
const cut = (text: string) => text.slice(0, AUDIO_NAME_MAX_LENGTH).replace(/[\uD800-\uDBFF]$/, '');

/** Under which name others find the sound of a reel. */
export const AudioName = deepMemo(
  ({ value, onChange, onBlur, disabled, formRef }: ComposeFieldProps<string>) => {
    const { formatMessage } = useIntl();
    const { fonts } = useTheme();
    // Nothing beyond the limit goes out. It is taken out of the field only afterwards: someone may be composing a word.
    const [overlong, setOverlong] = useState<string | null>(null);
    const text = overlong ?? value ?? '';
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
          onChangeText={(typed) => {
            const fitting = cut(typed);
            setOverlong(fitting === typed ? null : typed);
            onChange(fitting);
          }}
          onBlur={() => {
            setOverlong(null);
            onBlur?.();
          }}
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
