import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PaperTextInput } from '@/ui/shared/textInput/PaperTextInput';

interface Props {
  value?: string | null;
  onRemove: () => void;
  disabled?: boolean;
}

/** The link as it stands. It is taken from the text, and can only be removed here. */
export const Link = deepMemo(({ value, onRemove, disabled }: Props) => {
  const { formatMessage } = useIntl();
  return (
    <PaperTextInput
      mode="outlined"
      editable={false}
      value={value ?? ''}
      accessibilityLabel={formatMessage({ id: 'compose.linkExtras.title' })}
      right={
        <PaperTextInput.Icon
          icon="delete"
          accessibilityLabel={formatMessage({ id: 'compose.linkExtras.removeLink' })}
          disabled={disabled}
          onPress={onRemove}
        />
      }
      style={styles.field}
    />
  );
});

const styles = StyleSheet.create({ field: { marginHorizontal: 16 } });
