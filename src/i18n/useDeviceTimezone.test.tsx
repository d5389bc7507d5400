/** @jest-environment <rootDir>/scripts/machineZoneEnvironment.js */
import { act, renderHook } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { useDeviceTimezone } from './useDeviceTimezone';

declare const setMachineZone: (zone: string) => void;

it('is another zone after a flight, also where clocks show the same', () => {
  const listeners: (() => void)[] = [];
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_type, listener) => {
    listeners.push(listener as () => void);
    return { remove: () => {} } as never;
  });
  setMachineZone('Europe/Berlin');
  const { result } = renderHook(useDeviceTimezone);
  const flyTo = (zone: string) => {
    setMachineZone(zone);
    for (const listener of listeners) act(listener);
    expect(result.current).toBe(zone);
  };
  flyTo('Europe/Paris');
  flyTo('Asia/Tokyo');
});
