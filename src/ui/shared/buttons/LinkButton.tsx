import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { openExternalUrl } from '@/platform/links';
import { deepMemo } from '../deepMemo';
import { SnackbarDuration, useSnackbar } from '../feedback/useSnackbar';
import { Text, type TextProps } from '../Text';
import { useTheme } from '../theme/useTheme';

interface Props extends Omit<TextProps, 'style'> {
  url?: string;
  style?: StyleProp<TextStyle>;
}

/** A text link to a web address. */
export const LinkButton = deepMemo(({ url, style, ...rest }: Props) => {
  const { colors } = useTheme();
  const intl = useIntl();
  const [snackbar, showFailure] = useSnackbar(intl.formatMessage({ id: 'shared.unableToViewLink' }), {
    duration: SnackbarDuration.SHORT,
  });
  const open = async () => {
    if (url && !(await openExternalUrl(url))) showFailure();
  };
  return (
    <>
      <Text
        {...rest}
        accessibilityRole="link"
        onPress={open}
        style={[styles.link, { color: colors.primary }, style]}
      />
      {snackbar}
    </>
  );
});

const styles = StyleSheet.create({
  link: { textDecorationLine: 'underline', paddingVertical: 12, minWidth: 44 },
});
