/*
 * Finds out what the composer is to be opened with, leaves again when that cannot be edited here,
 * and otherwise shows the steps of the composer. The start value passes from the resolver through
 * the edited channel into the page helper, whose result the provider hands to the steps. The steps
 * are screens of one navigator inside that provider, so moving between them keeps the same form.
 */
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { NavigationGuardStateType } from '@/core/hooks/useNavigationGuardState';
import { useIntl } from '@/i18n/useIntl';
import { useAppSelector } from '@/store/core/hooks';
import { userSelectors } from '@/store/workspace/user/slice';
import { HomeZone } from '@/ui/shared/datetime/HomeZone';
import { KeyboardRoom } from '@/ui/shared/page/KeyboardRoom';
import { useLeaveWhenFailed } from '../useLeaveWhenFailed';
import { ComposePageProvider } from './form/ComposePageProvider';
import { BLANK, useComposeInitializerResolver } from './start/useComposeInitializerResolver';
import { useEditedChannel } from './start/useEditedChannel';
import type { ComposeStackParamList } from './steps/composeSteps';
import { ExtrasTabPage } from './steps/ExtrasTabPage';
import { FormTabsPage } from './steps/FormTabsPage';
import { PreviewTabPage } from './steps/PreviewTabPage';
import { ViolationsTabPage } from './steps/ViolationsTabPage';
import { useComposePageHelper } from './useComposePageHelper';

/**
 * Made once, outside the component: a navigator created at each rendering would be a new component
 * type, and its screens would lose their state.
 */
const Stack = createNativeStackNavigator<ComposeStackParamList>();

/** Where a member writes a post for one or more channels, or changes or copies one. */
export const ComposePage = () => {
  const { formatMessage } = useIntl();
  const resolved = useComposeInitializerResolver(BLANK);
  // Saved from here, they would become an ordinary post.
  const isStories = (resolved?.value as { type?: string } | null | undefined)?.type === 'stories';
  // While the value is still being resolved, isStories is false and the state is pending, so
  // nobody is sent away too early.
  useLeaveWhenFailed({
    type: isStories ? NavigationGuardStateType.failed : NavigationGuardStateType.pending,
    message: formatMessage({ id: 'compose.storiesUnsupported' }),
  });
  const channel = useEditedChannel(resolved);
  useLeaveWhenFailed(channel);
  // Hooks must run in the same order at each rendering, so stories are held back by passing
  // undefined and not by an early return.
  const page = useComposePageHelper(isStories ? undefined : channel.startValue);
  return (
    <ComposePageProvider {...page}>
      <HomeZone.Provider value={useAppSelector(userSelectors.timezone)}>
        <KeyboardRoom>
          <Stack.Navigator initialRouteName="Form" screenOptions={{ headerShown: false, animation: 'none' }}>
            <Stack.Screen name="Form" component={FormTabsPage} />
            <Stack.Screen name="Extras" component={ExtrasTabPage} />
            <Stack.Screen name="Preview" component={PreviewTabPage} />
            <Stack.Screen name="Violations" component={ViolationsTabPage} />
          </Stack.Navigator>
        </KeyboardRoom>
      </HomeZone.Provider>
    </ComposePageProvider>
  );
};
