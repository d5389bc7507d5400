import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { AnalyticsContext } from '@/core/analytics/useAnalytics';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';
import { guardPage } from './PageFailedPage';

const fault = new Error('a record without its list');
let isBroken = true;

const Page = () => {
  if (isBroken) throw fault;
  return <Text>the page</Text>;
};

it('a page that cannot be drawn says so, is reported, and can be tried again or left', () => {
  const captureException = jest.fn();
  jest.spyOn(console, 'error').mockReturnValue();
  const goBack = jest.fn();
  render(
    <TranslateMessageProvider locale="en">
      <PaperProviderWrapper dark={false}>
        <AnalyticsContext.Provider value={{ captureException } as never}>
          {guardPage({ children: <Page />, navigation: { canGoBack: () => true, goBack } })}
        </AnalyticsContext.Provider>
      </PaperProviderWrapper>
    </TranslateMessageProvider>,
  );
  expect(captureException).toHaveBeenCalledWith(fault);

  fireEvent.press(screen.getByText('Go back'));
  expect(goBack).toHaveBeenCalled();
  isBroken = false;
  fireEvent.press(screen.getByText('Try again'));
  expect(screen.getByText('the page')).toBeTruthy();
  jest.restoreAllMocks();
});
