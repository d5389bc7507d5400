import { useRef } from 'react';
import Swipeable, { type SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';
import { useIntl } from '@/i18n/useIntl';
import { triggerLightHaptic } from '@/platform/haptics';
import type { Space } from '@/shared/records/space';
import { deepMemo } from '@/ui/shared/deepMemo';
import { getSheetColor } from '@/ui/shared/sheet/BottomSheet';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { SpaceListItem } from './SpaceListItem';
import { SwipeAction } from './SwipeAction';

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
    const row = useRef<SwipeableMethods>(null);
    const isPinned = !!item.isPinned;
    // A mouse that ends its swipe over the row presses it as well.
    const isSwiped = useRef(false);
    return (
      <Swipeable
        ref={row}
        overshootLeft={false}
        overshootRight={false}
        overshootFriction={10}
        onSwipeableOpenStartDrag={() => {
          isSwiped.current = true;
        }}
        onSwipeableWillOpen={triggerLightHaptic}
        onSwipeableClose={() => {
          isSwiped.current = false;
        }}
        childrenContainerStyle={{ backgroundColor: getSheetColor(theme) }}
        renderRightActions={() => (
          <SwipeAction
            iconName={isPinned ? 'priority-filled' : 'priority'}
            label={formatMessage({ id: 'orgSpaceSelect.pinnedStatus' }, { isPinned })}
            style={{ backgroundColor: theme.colors.warnSecondaryContainer }}
            onPress={() => {
              row.current?.close();
              onSpacePinned(!isPinned);
            }}
          />
        )}
      >
        <SpaceListItem
          space={item}
          active={item.id === activeSpaceId}
          onPress={() => {
            if (!isSwiped.current) onSpaceSelected();
          }}
        />
      </Swipeable>
    );
  },
);
