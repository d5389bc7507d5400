import { type Ref, useCallback, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { useIntl } from '@/i18n/useIntl';
import { useSafeAreaInsets } from '@/platform/safeArea';
import type { Space } from '@/shared/records/space';
import { useAppDispatch, useAppSelector } from '@/store/core/hooks';
import { organizationsActions } from '@/store/workspace/organizations/actions';
import { organizationSelectors } from '@/store/workspace/organizations/slice';
import { type SpacePin, spacesActions } from '@/store/workspace/spaces/actions';
import { deepMemo } from '@/ui/shared/deepMemo';
import { BottomSheet, type BottomSheetHandle } from '@/ui/shared/sheet/BottomSheet';
import { SpacesSelectList } from './SpacesSelectList';

interface Props {
  /** From `useBottomSheet`, like `dismiss`. */
  ref: Ref<BottomSheetHandle>;
  spaces: Space[];
  activeSpaceId?: string;
  dismiss: () => void;
  onSpaceSelected: (spaceId: string) => void;
}

const SNAP_POINTS = ['90%'];

/** Lets the member choose among their spaces, and pin those that they use most. */
export const SpaceSelectBottomSheet = deepMemo(
  ({ ref, spaces, activeSpaceId, dismiss, onSpaceSelected }: Props) => {
    const { formatMessage } = useIntl();
    const { track } = useAnalytics();
    const { bottom } = useSafeAreaInsets();
    const dispatch = useAppDispatch();
    const organizations = useAppSelector(organizationSelectors.all);

    useEffect(() => {
      dispatch(organizationsActions.fetchItems());
    }, [dispatch]);

    const pin = useCallback(
      (wish: SpacePin) => {
        dispatch(spacesActions.updateSpacePin(wish));
      },
      [dispatch],
    );

    const handleDismiss = useCallback(() => {
      track('Space Chooser Closed', { category: 'Space', props: { label: 'Settings tab long press' } });
      dismiss();
    }, [dismiss, track]);

    return (
      <BottomSheet
        ref={ref}
        title={formatMessage({ id: 'spaceHome.spaceSelector.title' })}
        snapPoints={SNAP_POINTS}
        contentHeight={false}
        onDismiss={handleDismiss}
      >
        <View style={[styles.content, { paddingBottom: bottom }]}>
          <SpacesSelectList
            spaces={spaces}
            organizations={organizations}
            activeSpaceId={activeSpaceId}
            onSpaceSelected={onSpaceSelected}
            onSpacePinned={pin}
          />
        </View>
      </BottomSheet>
    );
  },
);

const styles = StyleSheet.create({ content: { flex: 1 } });
