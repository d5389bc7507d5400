/*
 * Draws a group of channels as one row with icon, name and tick. It knows nothing of the channels
 * within: the parent works out the status, and a press hands back the whole group.
 */
import { StyleSheet, View } from 'react-native';
import type { ProfileGroup } from '@/shared/records/profile';
import type { CheckboxStatus } from '@/shared/utils/CheckboxStatus';
import { CheckboxItem } from '@/ui/shared/CheckboxItem';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PageIcon } from '@/ui/shared/icon/PageIcon';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props {
  profileGroup: ProfileGroup;
  /**
   * Three states and not a boolean, because a group can be chosen in part. When the parent has no
   * status for the group, the row is unchecked.
   */
  status?: CheckboxStatus;
  disabled?: boolean;
  onPress: (group: ProfileGroup) => void;
}

export const ProfileGroupCheckboxItem = deepMemo(
  ({ profileGroup, status = 'unchecked', disabled = false, onPress }: Props) => {
    const { colors } = useTheme();
    return (
      <CheckboxItem
        mode="ios"
        position="trailing"
        label={
          <View style={styles.label}>
            <PageIcon icon={profileGroup.icon} size={30} />
            <Text
              variant="bodyLarge"
              numberOfLines={1}
              style={[styles.name, { color: disabled ? colors.onSurfaceDisabled : colors.onSurface }]}
            >
              {profileGroup.name}
            </Text>
          </View>
        }
        status={status}
        disabled={disabled}
        onPress={() => onPress(profileGroup)}
      />
    );
  },
);

/**
 * The name fills the rest of the row, so one that is too long for its single line is cut short.
 */
const styles = StyleSheet.create({
  label: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  name: { flex: 1 },
});
