import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { TikTokConstants } from '@/shared/constants/TikTokConstants';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PaperHelperText } from '@/ui/shared/textInput/PaperHelperText';
import { PaperTextInput, type PaperTextInputProps } from '@/ui/shared/textInput/PaperTextInput';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props extends Omit<PaperTextInputProps, 'value' | 'onChange' | 'onChangeText'> {
  value?: string | null;
  onChange: (title: string) => void;
}

const { ALLOWED_TITLE_LENGTH: allowedCount } = TikTokConstants;

/** Above pictures; a film has none. */
export const PostTitle = deepMemo(({ value, onChange, style, ...input }: Props) => {
  const { formatMessage } = useIntl();
  const { fonts } = useTheme();
  const text = value ?? '';
  const isTooLong = text.length > allowedCount;
  return (
    <View>
      <BlockTitle left="text-input" title={formatMessage({ id: 'compose.tiktok.postTitle.label' })} />
      <PaperTextInput
        mode="outlined"
        multiline
        numberOfLines={2}
        placeholder={formatMessage({ id: 'compose.tiktok.postTitle.placeholder' })}
        {...input}
        value={text}
        error={isTooLong}
        onChangeText={onChange}
        style={[styles.field, { fontSize: fonts.bodyMedium.fontSize }, style]}
      />
      <PaperHelperText type={isTooLong ? 'error' : 'info'} style={styles.counter}>
        {formatMessage(
          { id: 'compose.tiktok.postTitle.helperTextCount' },
          { count: text.length, allowedCount },
        )}
      </PaperHelperText>
    </View>
  );
});

const styles = StyleSheet.create({ field: { marginHorizontal: 16 }, counter: { alignSelf: 'flex-end' } });
