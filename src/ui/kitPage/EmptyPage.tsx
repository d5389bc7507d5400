import { Text } from 'react-native';

/** An app that does nothing: `npm run bench` tells how much longer the real one takes to start. */
export const App = () => <Text>Ready</Text>;

// The entry asks for these as well.
export const registerBackgroundMessageHandler = () => {};
export const startEarly = () => {};
