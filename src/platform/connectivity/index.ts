import type * as Library from '@react-native-community/netinfo';

/** Tells each time that the device is connected again after it was not; gives the function that ends this. */
export const onNetworkReturn = (callback: () => void): (() => void) => {
  // Required when it is needed: other hosts load the store where no app runs.
  const { addEventListener }: typeof Library = require('@react-native-community/netinfo');
  let wasOffline = false;
  return addEventListener(({ isConnected }) => {
    if (isConnected && wasOffline) callback();
    // null: not known yet
    if (isConnected !== null) wasOffline = !isConnected;
  });
};
