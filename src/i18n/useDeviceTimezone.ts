import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';
import { guessTimezone } from '@/shared/utils/dateTexts';

const onAppStateChange = (listener: () => void) => {
  const subscription = AppState.addEventListener('change', listener);
  return () => subscription.remove();
};

/** The name of the device's zone: another one when the member comes back to the app after a flight. */
export const useDeviceTimezone = () => useSyncExternalStore(onAppStateChange, guessTimezone);
