import Storage from '@react-native-async-storage/async-storage';
import { act, render, screen, waitFor } from '@testing-library/react-native';
import { of } from 'rxjs';
import { ApiContainerContext } from '@/api/http/ApiContainerProvider';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';
import { AppUpdateDialog } from './AppUpdateDialog';

it.each([
  ['an older version', '"1.9"', true],
  ['this very version', '"2.0"', false],
])(
  'waits with its offer until the device tells that the member declined %s',
  async (_what, stored, isOffered) => {
    let answer: (text: string) => void = () => {};
    const asked = jest.spyOn(Storage, 'getItem').mockReturnValue(
      new Promise((resolve) => {
        answer = resolve;
      }),
    );
    const report = { updateStatus: 'UPDATE_AVAILABLE', latestVersion: { version: '2.0' } };
    const versionApi = { getAppVersionReport: () => of(report) };
    render(
      <ApiContainerContext.Provider value={{ get: () => versionApi } as never}>
        <TranslateMessageProvider locale="en">
          <PaperProviderWrapper dark={false}>
            <AppUpdateDialog />
          </PaperProviderWrapper>
        </TranslateMessageProvider>
      </ApiContainerContext.Provider>,
    );
    const offer = () => screen.queryByText('Update');
    expect(offer()).toBeNull();
    await waitFor(() => expect(asked).toHaveBeenCalled());
    await act(async () => answer(stored));
    expect(!!offer()).toBe(isOffered);
  },
);
