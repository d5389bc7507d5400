import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useCallback } from 'react';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { useAppSelector } from '@/store/core/hooks';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { ScreenWrapper } from '@/ui/shared/page/ScreenWrapper';
import { useBottomSheet } from '@/ui/shared/sheet/useBottomSheet';
import { LogoutDialog } from '../auth/LogoutDialog';
import { useUserLogout } from '../auth/useUserLogout';
import type { RootStackParamList } from '../routes';
import { SpaceSelectBottomSheet } from './chooser/SpaceSelectBottomSheet';
import { SpaceLocked } from './SpaceLocked';

type Props = NativeStackScreenProps<RootStackParamList, 'SpaceLocked'>;

/** Stands in the place of a space whose organization forbids the phone app. */
export const SpaceLockedPage = ({ navigation, route }: Props) => {
  const { top } = useSafeAreaInsets();
  const { track } = useAnalytics();
  const [isLeaving, logout] = useUserLogout();
  const spaces = useAppSelector(spacesSelectors.all);
  const space = useAppSelector(spacesSelectors.currentItem);
  const { ref, present, dismiss } = useBottomSheet();

  const changeSpace = useCallback(
    (spaceId: string) => {
      dismiss();
      track('Space Changed', { category: 'Space', props: { label: 'Settings tab long press' } });
      navigation.replace('SpaceHome', { spaceId });
    },
    [dismiss, navigation, track],
  );

  return (
    <ScreenWrapper withScrollView={false} style={{ paddingTop: top }}>
      <SpaceLocked
        restrictMobileAccess={route.params?.restrictMobileAccess}
        onOpenSpaceSwitcher={present}
        onLogout={logout}
      />
      {space && (
        <SpaceSelectBottomSheet
          ref={ref}
          spaces={spaces}
          activeSpaceId={space.id}
          dismiss={dismiss}
          onSpaceSelected={changeSpace}
        />
      )}
      <LogoutDialog loading={isLeaving} />
    </ScreenWrapper>
  );
};
