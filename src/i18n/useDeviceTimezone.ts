import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';
import { guessTimezone } from '@/shared/utils/dateTexts';

let known: { name: string; offset: number } | undefined;
let hasBeenLeft = false;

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
    hasBeenLeft = true;
    listener();
  });
  return () => subscription.remove();
};

/** The name of the device's zone: another one when the member comes back to the app after a flight. */
export const useDeviceTimezone = () => useSyncExternalStore(onAppStateChange, getDeviceTimezone);

const getLaterTimezone = () => (hasBeenLeft ? getDeviceTimezone() : undefined);

/** The same for whoever only has to hear of another zone: the first page need not wait until the name is found. */
export const useChangedTimezone = () => useSyncExternalStore(onAppStateChange, getLaterTimezone);
