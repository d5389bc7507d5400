import NetInfo from '@react-native-community/netinfo';

/** Tells each time that the device is connected again after it was not; gives the function that ends this. */
export const onNetworkReturn = (callback: () => void): (() => void) => {
  let wasOffline = false;
  return NetInfo.addEventListener(({ isConnected }) => {
    if (isConnected && wasOffline) callback();
    // null: not known yet
    if (isConnected !== null) wasOffline = !isConnected;
  });
};
