import { useIntl } from '@/i18n/useIntl';
import type { Space } from '@/shared/records/space';
import { deepMemo } from '@/ui/shared/deepMemo';
import { SwipeRow } from '@/ui/shared/list/SwipeRow';
import { getSheetColor } from '@/ui/shared/sheet/BottomSheet';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { SpaceListItem } from './SpaceListItem';

interface Props {
  item: Space;
  activeSpaceId?: string;
  onSpaceSelected: () => void;
  onSpacePinned: (isPinned: boolean) => void;
}

/** A space that a swipe to the left lets the member pin or unpin. */
export const SwipeableSelectListItem = deepMemo(
  ({ item, activeSpaceId, onSpaceSelected, onSpacePinned }: Props) => {
    const theme = useTheme();
    const { formatMessage } = useIntl();
    const isActive = item.id === activeSpaceId;
    const isPinned = !!item.isPinned;
    const label = formatMessage({ id: 'orgSpaceSelect.pinnedStatus' }, { isPinned });
    const pin = {
      icon: isPinned ? 'priority-filled' : 'priority',
      label,
      accessibilityLabel: `${label}, ${item.name}`,
      color: theme.colors.warnSecondaryContainer,
      onPress: () => onSpacePinned(!isPinned),
    };
    return (
      <SwipeRow
        actions={[pin]}
        onPress={isActive ? undefined : () => onSpaceSelected()}
        color={getSheetColor(theme)}
      >
        {(handlers) => <SpaceListItem space={item} active={isActive} {...handlers} />}
      </SwipeRow>
    );
  },
);
