/*
 * Runs the compose page's hooks for a signed-in member without drawing anything, so that tests can
 * use the page as an object. startComposer signs in, waits for what the device kept and enters the
 * space; open then renders the hooks within their providers, and each render stores the newest
 * page. What the member does goes through does, which lets time pass inside act. close and end
 * take it down again.
 */
import { act, render } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { getApiContainer } from '@/api/http/ApiContainer';
import { ApiContainerContext } from '@/api/http/ApiContainerProvider';
import { drafts } from '@/core/drafts/drafts';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { useComposeInitializerResolver } from '@/screens/compose/start/useComposeInitializerResolver';
import { useEditedChannel } from '@/screens/compose/start/useEditedChannel';
import { useComposePageHelper } from '@/screens/compose/useComposePageHelper';
import type { ComposeRouteParams } from '@/shared/compose/initializer';
import { ActionsProvider } from '@/store/core/ActionsProvider';
import { startPersistence } from '@/store/root/persistence';
import { userActions } from '@/store/workspace/user/actions';
import { around } from './around';
import type { Live } from './live';

type Page = ReturnType<typeof useComposePageHelper>;

/** The composer without its widgets. */
const Composer = ({ show }: { show: (page: Page) => void }) => {
  show(useComposePageHelper(useEditedChannel(useComposeInitializerResolver()).startValue));
  return null;
};

/** What follows when it is used, for a member who has just started the app. */
export const startComposer = async (live: Live, mail: string, spaceId: string) => {
  const member = live.signIn(mail);
  const persistence = startPersistence(member.store, member.logger as never);
  await act(async () => {
    await persistence.restored;
    member.store.dispatch(userActions.refresh());
    await live.settle();
    await member.enter(spaceId);
  });
  const container = getApiContainer({ baseDomain: live.domain, apiPrefix: 'api' }, undefined, member.http);
  let page: Page | undefined;
  let view: ReturnType<typeof render> | undefined;

  /** Something that the member does. Answers once it has come to rest. */
  const does = (work: () => void, milliseconds = 1) =>
    act(async () => {
      work();
      await live.pass(milliseconds);
    });
  const close = async () => {
    view?.unmount();
    view = undefined;
    page = undefined;
    await does(() => {});
  };
  return {
    member,
    container,
    does,
    /** None: the composer is closed. */
    get page() {
      // A getter, because each render replaces the page; a plain property would keep the undefined
      // of this moment.
      return page;
    },
    open: async (params?: ComposeRouteParams) => {
      // Has to be set before rendering, since the hooks run during it. Alerts and messages from
      // earlier stay as they were.
      Object.assign(around, { params, isLeft: false, onLeave: undefined });
      view = render(
        <TranslateMessageProvider locale="en">
          <ApiContainerContext.Provider value={container}>
            <Provider store={member.store}>
              <ActionsProvider value={member.action$}>
                <Composer
                  show={(shown) => {
                    page = shown;
                  }}
                />
              </ActionsProvider>
            </Provider>
          </ApiContainerContext.Provider>
        </TranslateMessageProvider>,
      );
      // The wait after this one is at most 60 × 300 = 18,000 ms and ends early once the page is no
      // longer opening; it does not fail if the page still is.
      await does(() => {}, 100);
      // Until then nothing can be changed.
      for (let patience = 0; patience < 60 && page?.isOpening; patience++) await does(() => {}, 300);
    },
    close,
    /** The system ends the app: only what the device keeps is there afterwards. */
    end: async () => {
      // The page is unmounted while the member is still signed in, and persistence stops before
      // leaving. drafts is imported and outlives this member, so it is moved to another name last.
      await close();
      persistence.stop();
      await does(member.leave);
      drafts.enter('nobody');
    },
  };
};

export type OpenComposer = Awaited<ReturnType<typeof startComposer>>;
