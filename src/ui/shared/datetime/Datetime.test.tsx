/** @jest-environment <rootDir>/scripts/machineZoneEnvironment.js */
import { act, render, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { PaperProviderWrapper } from '../theme/PaperProviderWrapper';
import { Datetime } from './Datetime';
import { HomeZone } from './HomeZone';
import type { TimePickerProps } from './TimePicker';

declare const setMachineZone: (zone: string) => void;

const mockPicker: { choose?: TimePickerProps['onConfirm'] } = {};
jest.mock('./TimePicker', () => ({
  TimePicker: ({ onConfirm }: TimePickerProps) => {
    mockPicker.choose = onConfirm;
    return null;
  },
}));

const show = (value: string, homeZone: string) => {
  const written: string[] = [];
  render(
    <TranslateMessageProvider locale="en">
      <PaperProviderWrapper dark={false}>
        <HomeZone.Provider value={homeZone}>
          <Datetime value={value} onChange={(point) => written.push(point)} />
        </HomeZone.Provider>
      </PaperProviderWrapper>
    </TranslateMessageProvider>,
  );
  return written;
};
const shown = () => screen.getAllByRole('button').map(({ props }) => props.accessibilityLabel);

beforeAll(() => setMachineZone('Europe/London'));

it('shows the time at which the post goes out, also when the clock skips the chosen one', () => {
  const written = show('2027-03-28T12:00:00.000Z', 'Europe/London');
  act(() => mockPicker.choose?.({ hours: 1, minutes: 30 }));
  expect(written).toEqual(['2027-03-28T01:30:00.000Z']);
  expect(shown()).toEqual(['Date, 03/28/2027', 'Time, 2:30 AM']);
});

it.each([
  ['Asia/Tokyo', '2027-07-01T09:00:00.000Z', 'Time, 10:00 AM GMT+1'],
  // The same clock in winter only.
  ['Africa/Abidjan', '2027-07-01T09:00:00.000Z', 'Time, 10:00 AM GMT+1'],
  ['Africa/Abidjan', '2027-01-05T09:00:00.000Z', 'Time, 9:00 AM'],
])('to a member at home in %s it shows %s as "%s"', (homeZone, value, time) => {
  show(value, homeZone);
  expect(shown()[1]).toBe(time);
});

it('shows when the post goes out also after a flight, and keeps that moment', () => {
  const listen = jest.spyOn(AppState, 'addEventListener');
  const written = show('2027-07-01T08:00:00.000Z', 'Europe/London');
  expect(shown()).toEqual(['Date, 07/01/2027', 'Time, 9:00 AM']);
  setMachineZone('Asia/Tokyo');
  act(() => {
    for (const [, onChange] of listen.mock.calls) onChange('active');
  });
  expect(shown()).toEqual(['Date, 07/01/2027', 'Time, 5:00 PM GMT+9']);
  expect(written).toEqual([]);
  act(() => mockPicker.choose?.({ hours: 18, minutes: 0 }));
  expect(written).toEqual(['2027-07-01T09:00:00.000Z']);
});
