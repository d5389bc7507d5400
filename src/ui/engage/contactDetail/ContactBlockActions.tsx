import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { ChannelAssociation, Contact } from '@/shared/records/contact';
import { getActionableAssociationsFromContactProfiles } from '@/shared/utils/contacts';
import { dayjs } from '@/shared/utils/dayjs';
import { Button } from '@/ui/shared/buttons/Button';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props {
  contact: Pick<Contact, 'profiles'>;
  banContact: (association: ChannelAssociation) => void;
}

/** Blocks a customer on the first channel that allows it, or takes that back. */
export const ContactBlockActions = memo(({ contact, banContact }: Props) => {
  const intl = useIntl();
  const { colors } = useTheme();
  const [association] = getActionableAssociationsFromContactProfiles(contact.profiles);
  if (!association) return null;
  const { isBanned = false, bannedBy } = association;
  const name = bannedBy?.bannedBy?.name;
  const bannedAt = dayjs(bannedBy?.bannedAt ?? Number.NaN);
  return (
    <View style={styles.block}>
      <Button
        mode="outlined"
        icon={() => (
          <TlWebIcon name={isBanned ? 'unblock-user' : 'block-user'} size={20} color={colors.primary} />
        )}
        onPress={() => banContact(association)}
        style={styles.button}
      >
        {intl.formatMessage({ id: 'engage.contactDetail.blockActions' }, { action: isBanned })}
      </Button>
      {name && bannedAt.isValid() && (
        <Text variant="labelMedium" style={styles.bannedBy}>
          {intl.formatMessage(
            { id: 'engage.contactDetail.bannedBy' },
            { name, d: bannedAt.locale(intl.locale).format('LLL') },
          )}
        </Text>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  block: { alignItems: 'center', gap: 8, paddingHorizontal: 16 },
  button: { alignSelf: 'stretch' },
  bannedBy: { textAlign: 'center' },
});
