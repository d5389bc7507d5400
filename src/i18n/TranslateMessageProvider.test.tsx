import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useEffect, useState } from 'react';
import { Text } from 'react-native';
import { FormattedMessage } from './FormattedMessage';
import { TranslateMessageProvider } from './TranslateMessageProvider';
import { useIntl } from './useIntl';

const shown: string[] = [];
const onMount = jest.fn();

const Screen = () => {
  const { formatMessage, locale } = useIntl();
  const [taps, setTaps] = useState(0);
  useEffect(onMount, []);
  shown.push(formatMessage({ id: 'save' }));
  return (
    <Text onPress={() => setTaps(taps + 1)}>
      {locale} {taps} <FormattedMessage id="conversation.state" values={{ convState: 'SNOOZED' }} />
    </Text>
  );
};

const tree = (locale: 'en' | 'ja') => (
  <TranslateMessageProvider locale={locale}>
    <Screen />
  </TranslateMessageProvider>
);

it('a new language changes the texts and keeps what the member was doing', async () => {
  const { rerender } = render(tree('en'));
  fireEvent.press(screen.getByText('en 0 Snoozed'));
  await act(async () => rerender(tree('ja')));
  expect(screen.getByText('ja 1 スヌーズ中')).toBeTruthy();
  expect(onMount).toHaveBeenCalledTimes(1);
  expect(new Set(shown)).toEqual(new Set(['Save', '保存']));
});
