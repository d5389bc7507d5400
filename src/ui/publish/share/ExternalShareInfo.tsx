import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAsyncStorage } from '@/core/storage/useAsyncStorage';
import { useIntl } from '@/i18n/useIntl';
import { IconButton } from '@/ui/shared/buttons/IconButton';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';
import type { SocialShareInput } from './useSocialShare';

const HIDDEN_KEY = 'INSTAGRAM_SHARE_HELP_PREFERENCE';

/** Explains what sharing by hand does, until the member has closed it once, for either network. */
export const ExternalShareInfo = deepMemo(({ socialNetwork }: Pick<SocialShareInput, 'socialNetwork'>) => {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const { value, updateItem } = useAsyncStorage<boolean>(HIDDEN_KEY);
  const [isClosed, setClosed] = useState(false);
  if (isClosed || value === true) return null;
  const close = () => {
    updateItem(true);
    setClosed(true);
  };
  const color = { color: colors.onWarnSecondaryContainer };
  return (
    <View style={[styles.note, { backgroundColor: colors.warnSecondaryContainer }]}>
      <View style={styles.head}>
        <Text variant="titleSmall" accessibilityRole="header" style={[styles.title, color]}>
          {formatMessage({ id: 'note' })}
        </Text>
        <IconButton
          icon="close"
          size={16}
          iconColor={colors.onWarnSecondaryContainer}
          accessibilityLabel={formatMessage({ id: 'done' })}
          onPress={close}
        />
      </View>
      <Text variant="bodySmall" style={[styles.text, color]}>
        {formatMessage({ id: 'publish.instagramShare.permissionsRequired' }, { socialNetwork })}
      </Text>
      <Text variant="bodySmall" style={[styles.text, color]}>
        {formatMessage({ id: 'publish.instagramShare.clipboardText' }, { socialNetwork })}
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  note: { borderRadius: 8, paddingLeft: 16, paddingRight: 8, paddingVertical: 8, gap: 4 },
  head: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1 },
  text: { fontStyle: 'italic', paddingRight: 8 },
});
