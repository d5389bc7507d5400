import { act, renderHook } from '@testing-library/react-native';
import { defer, NEVER, Subject } from 'rxjs';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { PaperProviderWrapper } from '../theme/PaperProviderWrapper';
import { useRequest } from './useRequest';

jest.useFakeTimers();

it('sends once for two taps, frees the page when a dead connection never answers, and hears no answer after that', () => {
  const { result } = renderHook(useRequest, {
    wrapper: ({ children }) => (
      <TranslateMessageProvider locale="en">
        <PaperProviderWrapper dark={false}>{children}</PaperProviderWrapper>
      </TranslateMessageProvider>
    ),
  });
  const answer = new Subject<string>();
  const signIn = jest.fn();
  act(() => result.current.send(answer, signIn));
  const secondTap = jest.fn(() => NEVER);
  act(() => result.current.send(defer(secondTap), signIn));
  expect(secondTap).not.toHaveBeenCalled();
  expect(result.current.isBusy).toBe(true);
  act(() => {
    jest.advanceTimersByTime(60_000);
  });
  expect(result.current.isBusy).toBe(false);
  answer.next('late');
  expect(signIn).not.toHaveBeenCalled();
});
