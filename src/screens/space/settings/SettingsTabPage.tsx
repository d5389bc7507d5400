import type { BottomTabScreenProps } from '@react-navigation/bottom-tabs';
import { useCallback } from 'react';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { openExternalUrl } from '@/platform/links';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import { useAppSelector } from '@/store/core/hooks';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { deepMemo } from '@/ui/shared/deepMemo';
import { LogoutDialog } from '../../auth/LogoutDialog';
import { useUserLogout } from '../../auth/useUserLogout';
import type { SpaceDashboardParamList } from '../../routes';
import { openSpace } from '../openSpace';
import { SettingsHome } from './SettingsHome';

const openHelpCenter = () => openExternalUrl(CommonConstants.HC_URL);
const openTerms = () => openExternalUrl(CommonConstants.TERMS_OF_SERVICE_URL);
const openPrivacyPolicy = () => openExternalUrl(CommonConstants.PRIVACY_POLICY_URL);

type Props = BottomTabScreenProps<SpaceDashboardParamList, 'SettingsTab'>;

export const SettingsTabPage = deepMemo(({ navigation }: Props) => {
  const spaces = useAppSelector(spacesSelectors.all);
  const space = useAppSelector(spacesSelectors.currentItem);
  const { track } = useAnalytics();
  const [isLeaving, logout] = useUserLogout();
  const changeSpace = useCallback(
    (spaceId: string) => {
      openSpace(navigation, spaceId);
      track('Space Changed', { category: 'Space', props: { label: 'Settings tab' } });
    },
    [navigation, track],
  );
  if (!space) return null;
  return (
    <>
      <SettingsHome
        spaces={spaces}
        activeSpace={space}
        onSpaceSelected={changeSpace}
        onHelpCenterPress={openHelpCenter}
        onTermsOfServicePress={openTerms}
        onPrivacyPolicyPress={openPrivacyPolicy}
        onLogout={logout}
      />
      <LogoutDialog loading={isLeaving} />
    </>
  );
});
