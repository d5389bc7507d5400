/*
 * Draws one channel as a row with avatar, name and tick, and a warning line when the channel has
 * to be authorised again. It keeps no state: tick and lock come from the parent.
 */
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { SocialProfile } from '@/shared/records/profile';
import { CheckboxItem } from '@/ui/shared/CheckboxItem';
import { SnAvatar } from '@/ui/shared/channels/SnAvatar';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props {
  profile: SocialProfile;
  checked?: boolean;
  disabled?: boolean;
  /**
   * Gets the profile back, so a list can give all its rows one function instead of a new closure
   * for each.
   */
  onPress: (profile: SocialProfile) => void;
}

export const ProfileCheckboxItem = deepMemo(({ profile, checked = false, disabled, onPress }: Props) => {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  // The warning follows isValid and the grey name follows disabled. They are separate: a valid
  // channel can be locked by the rules of the selection, and then shows no warning.
  const { icon, network, name, isValid } = profile;
  return (
    <CheckboxItem
      mode="ios"
      position="trailing"
      label={
        <View style={styles.label}>
          <SnAvatar icon={icon} network={network} size={36} />
          <View style={styles.texts}>
            <Text
              variant="bodyLarge"
              numberOfLines={1}
              style={{ color: disabled ? colors.onSurfaceDisabled : colors.onSurface }}
            >
              {name}
            </Text>
            {!isValid && (
              <Text variant="labelSmall" style={{ color: colors.error }}>
                {formatMessage({ id: 'compose.profileSelect.reauthRequired' })}
              </Text>
            )}
          </View>
        </View>
      }
      status={checked ? 'checked' : 'unchecked'}
      disabled={disabled}
      onPress={() => onPress(profile)}
    />
  );
});

/**
 * The texts take the width left beside the avatar, so a long name is cut there.
 */
const styles = StyleSheet.create({
  label: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1 },
});
