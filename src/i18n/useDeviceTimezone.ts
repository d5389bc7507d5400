import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';
import { guessTimezone } from '@/shared/utils/dateTexts';

let known: { name: string; offset: number } | undefined;

/** Asked each time that something is drawn, while a phone takes long to find the name. */
export const getDeviceTimezone = () => {
  const offset = new Date().getTimezoneOffset();
  if (known?.offset !== offset) known = { name: guessTimezone(), offset };
  return known.name;
};

const onAppStateChange = (listener: () => void) => {
  // Another zone may have the same offset.
  known = undefined;
  const subscription = AppState.addEventListener('change', () => {
    known = undefined;
    listener();
  });
  return () => subscription.remove();
};

/** The name of the device's zone: another one when the member comes back to the app after a flight. */
export const useDeviceTimezone = () => useSyncExternalStore(onAppStateChange, getDeviceTimezone);
