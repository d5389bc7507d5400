import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PaperTextInput, type PaperTextInputProps } from '@/ui/shared/textInput/PaperTextInput';
import type { ComposeFieldProps } from '../shared/ComposeFieldProps';

interface Props
  extends ComposeFieldProps<string>,
    Omit<PaperTextInputProps, keyof ComposeFieldProps<string> | 'ref' | 'onChangeText'> {}

export const VideoTitle = deepMemo(({ value, onChange, formRef, name: _field, ...input }: Props) => {
  const { formatMessage } = useIntl();
  const title = formatMessage({ id: 'compose.videoExtras.video.title' });
  return (
    <View>
      <BlockTitle left="video" title={title} />
      <PaperTextInput
        mode="outlined"
        accessibilityLabel={title}
        placeholder={formatMessage({ id: 'compose.videoExtras.video.placeholder' })}
        {...input}
        ref={formRef}
        value={value ?? ''}
        onChangeText={onChange}
        style={styles.input}
      />
    </View>
  );
});

const styles = StyleSheet.create({ input: { marginHorizontal: 16 } });
