import { act } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { ActionsProvider } from '@/store/core/ActionsProvider';
import type { StoreAction } from '@/store/core/actions';
import { epicBindings } from '@/store/root/rootEpic';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';

/** The whole store around a screen, in a space. The services answer when the test says so. */
export const createScreenWorkspace = (...actions: StoreAction[]) => {
  const workspace = createTestWorkspace(epicBindings);
  const { action$, answer, dispatch, refuse, store } = workspace;
  dispatch(...actions);
  const wrapper = ({ children }: PropsWithChildren) => (
    <TranslateMessageProvider locale="en">
      <PaperProviderWrapper dark={false}>
        <ActionsProvider value={action$}>
          <Provider store={store}>{children}</Provider>
        </ActionsProvider>
      </PaperProviderWrapper>
    </TranslateMessageProvider>
  );
  return {
    ...workspace,
    wrapper,
    dispatch: (...sent: StoreAction[]) => act(() => dispatch(...sent)),
    answer: (name: string, response: unknown) => act(() => answer(name, response)),
    refuse: (name: string, error: unknown) => act(() => refuse(name, error)),
  };
};
