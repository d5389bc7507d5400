import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import type { ReactTestInstance } from 'react-test-renderer';
import { getApiContainer } from '@/api/http/ApiContainer';
import { ApiContainerContext } from '@/api/http/ApiContainerProvider';
import { drafts } from '@/core/drafts/drafts';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { noteTouch } from '@/platform/touches';
import { FailureNotice } from '@/screens/failures/FailureNotice';
import { PostDetailPage } from '@/screens/planner/post/PostDetailPage';
import { ActionsProvider } from '@/store/core/ActionsProvider';
import { userActions } from '@/store/workspace/user/actions';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';
import type { Live } from './live';

type Pages = { Dashboard: undefined; Gallery: undefined; PostDetail: { postId: string } };

const Stack = createNativeStackNavigator<Pages>();
const Nothing = () => null;
const REASON = 'Add some extra info';

type Drawn = ReturnType<ReturnType<typeof render>['toJSON']> | string;

const linesOf = (drawn: Drawn): string[] => {
  if (drawn === null || typeof drawn === 'string') return drawn ? [drawn] : [];
  if (Array.isArray(drawn)) return drawn.flatMap(linesOf);
  const lines = (drawn.children ?? []).flatMap(linesOf);
  return drawn.type === 'Text' ? [lines.join('')] : lines;
};

/** The pages of posts, drawn for a member who has just started the app: without a browser, and in virtual time. */
export const startReviewer = async (live: Live, mail: string, spaceId: string) => {
  // Whoever waits watches a wheel turn, and each frame of it would cost as much as a step of the service.
  globalThis.requestAnimationFrame = (draw) => setTimeout(() => draw(performance.now()), 500) as never;
  const member = live.signIn(mail);
  await act(async () => {
    drafts.enter(mail);
    drafts.open();
    member.store.dispatch(userActions.refresh());
    await live.settle();
    await member.enter(spaceId);
  });
  const container = getApiContainer({ baseDomain: live.domain, apiPrefix: 'api' }, undefined, member.http);
  const navigation = createNavigationContainerRef<Pages>();
  const view = render(
    <TranslateMessageProvider locale="en">
      <PaperProviderWrapper dark={false}>
        <ApiContainerContext.Provider value={container}>
          <ActionsProvider value={member.action$}>
            <Provider store={member.store}>
              <NavigationContainer ref={navigation}>
                <Stack.Navigator screenOptions={{ headerShown: false }}>
                  <Stack.Screen name="Dashboard" component={Nothing} />
                  <Stack.Screen name="PostDetail" component={PostDetailPage as never} />
                  <Stack.Screen name="Gallery" component={Nothing} />
                </Stack.Navigator>
                <FailureNotice navigation={navigation as never} />
              </NavigationContainer>
            </Provider>
          </ActionsProvider>
        </ApiContainerContext.Provider>
      </PaperProviderWrapper>
    </TranslateMessageProvider>,
  );

  const pass = (milliseconds: number) => act(() => live.pass(milliseconds));
  // The device tells what it keeps.
  await pass(1);
  const button = (name: string): ReactTestInstance | undefined =>
    screen.queryAllByRole('button', { name }).findLast((one) => !one.props.accessibilityState?.disabled);
  return {
    member,
    pass,
    /** The post whose page is in front. */
    get postId() {
      const route = navigation.getCurrentRoute();
      return route?.name === 'PostDetail' ? (route.params as Pages['PostDetail']).postId : undefined;
    },
    /** All that is written on the screen, a line for each text. */
    read: () => linesOf(view.toJSON()).join('\n'),
    /** As a notification does: whatever was open is gone. */
    open: async (postId: string) => {
      act(() =>
        navigation.reset({
          index: 1,
          routes: [{ name: 'Dashboard' }, { name: 'PostDetail', params: { postId } }],
        }),
      );
      await pass(1);
    },
    cover: () => act(() => navigation.navigate('Gallery')),
    goBack: () => act(() => navigation.canGoBack() && navigation.goBack()),
    /** Answers false where no such button can be pressed. `held` happens while the finger lies on it. */
    press: async (name: string, held?: () => Promise<unknown>) => {
      const one = button(name);
      if (!one) return false;
      noteTouch();
      fireEvent(one, 'pressIn');
      await held?.();
      if (button(name)) fireEvent.press(button(name)!);
      await pass(1);
      return true;
    },
    /** The sheet is open that asks why a post is turned down. */
    get isRejecting() {
      return screen.queryByPlaceholderText(REASON) !== null;
    },
    does: async (work: () => void) => {
      act(work);
      await pass(1);
    },
    writeReason: (reason: string) => fireEvent.changeText(screen.getByPlaceholderText(REASON), reason),
    end: async () => {
      view.unmount();
      await act(async () => member.leave());
      drafts.enter('nobody');
    },
  };
};

export type Reviewer = Awaited<ReturnType<typeof startReviewer>>;
