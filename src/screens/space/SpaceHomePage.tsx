import type { NavigationState } from '@react-navigation/native';
import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useEffect, useEffectEvent, useState } from 'react';
import { useLogger } from '@/core/logger/logger';
import { useIntl } from '@/i18n/useIntl';
import { useAppDispatch, useAppSelector } from '@/store/core/hooks';
import { organizationSelectors } from '@/store/workspace/organizations/slice';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ActivityIndicatorPage } from '@/ui/shared/feedback/ActivityIndicator';
import { useSnackbarV2 } from '@/ui/shared/feedback/useSnackbar';
import type { RootStackParamList } from '../routes';
import { StartFailedPage } from '../StartFailedPage';
import { openSpace } from './openSpace';
import { ConversationListTabPage } from './SpaceDashboardPage';
import { SpaceStack } from './SpaceStack';
import { useIsLookedFor } from './useIsLookedFor';
import { useOrganizationTraits } from './useOrganizationTraits';
import { useSpacesLoading } from './useSpacesLoading';

type Props = NativeStackScreenProps<RootStackParamList, 'SpaceHome'>;

/** The screen of the space that stands above the others. */
const frontOf = ({ routes, index }: NavigationState) => {
  const { state } = routes[index];
  return state?.routes[state.index ?? state.routes.length - 1]?.key;
};

/** Finds out which space the member works in, makes it the current one, and only then shows its screens. */
export const SpaceHomePage = deepMemo(({ navigation, route }: Props) => {
  const { spaceId, screen: initialRouteName } = route.params ?? {};
  const { formatMessage } = useIntl();
  const dispatch = useAppDispatch();
  const logger = useLogger();
  const spaceIds = useAppSelector(spacesSelectors.ids);
  const space = useAppSelector(spacesSelectors.currentItem);
  const currentSpaceId = useAppSelector(spacesSelectors.currentItemId);
  const isPhoneForbidden = useAppSelector(organizationSelectors.restrictMobileAccess);
  const [chosenId, setChosenId] = useState<string>();
  const isResolved = !!spaceId && spaceId === currentSpaceId && spaceId === chosenId;

  const { isLoaded, isLoading, hasFailed, tryAgain } = useSpacesLoading();
  // The code of the first page comes while the spaces do.
  useEffect(ConversationListTabPage.preload, []);

  // The navigator ends its own start after the first effects of this page, and would undo where they lead.
  const [canNavigate, setCanNavigate] = useState(false);
  useEffect(() => setCanNavigate(true), []);

  const isKnown = !!spaceId && spaceIds.includes(spaceId);
  const isLookedFor = useIsLookedFor(spaceId, canNavigate && isLoaded && !!spaceId && !isKnown);
  useEffect(() => {
    if (!canNavigate || !isLoaded || isKnown || (spaceId && !isLookedFor)) return;
    if (spaceIds.length === 0) {
      navigation.replace('NoSpaceFound');
      return;
    }
    const known = spaceIds.find((id) => id === currentSpaceId) ?? spaceIds[0];
    // A link into a space that the member does not have names a record that they do not have either.
    if (spaceId) openSpace(navigation, known);
    else navigation.setParams({ spaceId: known });
  }, [canNavigate, currentSpaceId, isKnown, isLoaded, isLookedFor, navigation, spaceId, spaceIds]);

  // Each choice empties the space, also when it was the last one before the app ended. Its screens ask for their records at
  // once, and would lose what they wait for.
  useEffect(() => {
    if (!isKnown) return;
    dispatch(spacesActions.setCurrentItemId(spaceId));
    setChosenId(spaceId);
  }, [dispatch, isKnown, spaceId]);

  const [, showSnackbar] = useSnackbarV2();
  const announce = useEffectEvent((spaceName: string) =>
    showSnackbar(formatMessage({ id: 'spaceHome.spaceSelected' }, { spaceName })),
  );
  const spaceName = space?.name;
  // biome-ignore lint/correctness/useExhaustiveDependencies: two spaces may bear the same name
  useEffect(() => {
    if (!spaceName) return;
    announce(spaceName);
    return () => showSnackbar(false);
  }, [currentSpaceId, showSnackbar, spaceName]);

  useOrganizationTraits(space?.organizationId);

  useEffect(() => {
    if (!canNavigate || !isResolved || !isPhoneForbidden) return;
    const lock = () => navigation.replace('SpaceLocked', { restrictMobileAccess: true });
    lock();
    if (!navigation.getState) return;
    // A page with unsaved changes can hold that back until it is closed.
    let shown = frontOf(navigation.getState());
    return navigation.addListener('state', ({ data: { state } }) => {
      if (frontOf(state) === shown) return;
      shown = frontOf(state);
      lock();
    });
  }, [canNavigate, isPhoneForbidden, isResolved, navigation]);

  useEffect(() => {
    logger.debug('SpaceHomePage', {
      spaceId,
      spacesLoaded: isLoaded,
      spacesLoading: isLoading,
      currentSpaceId,
      spacesResolved: isResolved,
      route: { name: route.name, params: route.params },
      initialRouteName,
    });
  });

  if (hasFailed) return <StartFailedPage onTryAgain={tryAgain} />;
  if (!space || !isResolved) return <ActivityIndicatorPage />;
  return <SpaceStack initialRouteName={initialRouteName} />;
});
