import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useEffect, useState } from 'react';
import { AppState, Text } from 'react-native';
import { dayjs } from '@/shared/utils/dayjs';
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

const Time = () => <Text>{useIntl().formatTime('2027-01-01T03:00:00Z', { hourCycle: 'h23' })}</Text>;

it('after a flight, times are written in the new zone', () => {
  const device = { zone: 'Asia/Tokyo' };
  const { DateTimeFormat } = Intl;
  // It takes the zone that the device has when it is made.
  Intl.DateTimeFormat = new Proxy(DateTimeFormat, {
    construct: (Real, [locale, options]) => new Real(locale, { timeZone: device.zone, ...options }),
  });
  jest.spyOn(dayjs.tz, 'guess').mockImplementation(() => device.zone);
  const listen = jest.spyOn(AppState, 'addEventListener');
  render(
    <TranslateMessageProvider locale="en">
      <Time />
    </TranslateMessageProvider>,
  );
  expect(screen.getByText('12:00')).toBeTruthy();
  device.zone = 'Europe/Paris';
  act(() => {
    for (const [, hear] of listen.mock.calls) hear('active');
  });
  expect(screen.getByText('04:00')).toBeTruthy();
  Intl.DateTimeFormat = DateTimeFormat;
});
