import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { Button, type ButtonProps } from '../buttons/Button';
import { deepMemo } from '../deepMemo';

/** The button that commits what a sheet has collected. */
export const SelectListDone = deepMemo(({ children, ...rest }: ButtonProps) => {
  const intl = useIntl();
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.footer, { paddingBottom: Math.max(bottom, 8) }]}>
      <Button mode="contained" {...rest}>
        {children ?? intl.formatMessage({ id: 'done' })}
      </Button>
    </View>
  );
});

const styles = StyleSheet.create({ footer: { paddingTop: 8 } });
