/*
 * Shows the chosen channels as overlapping avatars beside an add button, with a count for those
 * that do not fit. While nothing is chosen the button carries its text; after that it shrinks to
 * an icon and keeps the text as its accessibility label.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { SocialProfile } from '@/shared/records/profile';
import { Button } from '@/ui/shared/buttons/Button';
import { IconButton } from '@/ui/shared/buttons/IconButton';
import { SnAvatar } from '@/ui/shared/channels/SnAvatar';
import { deepMemo } from '@/ui/shared/deepMemo';
import { CountItemsMore } from '@/ui/shared/list/CountItemsMore';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props {
  /**
   * The order counts: the avatars are taken from the front.
   */
  selectedProfiles: readonly SocialProfile[];
  onAddPress: () => void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * With seven channels five avatars show and the count is given 2. With three it is given -2, so
 * CountItemsMore also receives zero and negative numbers.
 */
const SHOWN = 5;
/**
 * The first avatar stands 8 clear of the button, and each later one moves 8 back under its
 * neighbour, as zIndex falls from 0 to -1, -2 and so on.
 */
const OVERLAP = 8;

/** The first chosen channels in one line, with the button that opens their list. */
export const Label = deepMemo(({ selectedProfiles, onAddPress, disabled, style }: Props) => {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const label = formatMessage({ id: 'compose.chooseProfiles' });
  return (
    <View style={[styles.row, style]}>
      {selectedProfiles.length > 0 ? (
        <IconButton
          icon="add"
          size={20}
          accessibilityLabel={label}
          disabled={disabled}
          onPress={onAddPress}
        />
      ) : (
        <Button icon="add" textColor={colors.onSurface} disabled={disabled} onPress={onAddPress}>
          {label}
        </Button>
      )}
      {selectedProfiles.slice(0, SHOWN).map(({ id, icon, network, name }, index) => (
        <SnAvatar
          key={id}
          icon={icon}
          network={network}
          size={36}
          accessibilityLabel={name}
          style={[styles.avatar, { marginLeft: index === 0 ? OVERLAP : -OVERLAP, zIndex: -index }]}
        />
      ))}
      <CountItemsMore value={selectedProfiles.length - SHOWN} style={styles.more} />
    </View>
  );
});

const styles = StyleSheet.create({
  // The avatars lie beneath each other, not beneath the page.
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 48, isolation: 'isolate' },
  avatar: { alignSelf: 'center' },
  more: { marginLeft: 8, flexShrink: 1 },
});
