// The order matters: the texts and dates of every later module rest on the Intl set-up.
import 'expo';
import '@/i18n/intlSetup';
import { AppRegistry } from 'react-native';
import { App } from '@/app/App';
import { registerBackgroundMessageHandler } from '@/app/bridges/FirebaseProvider';

registerBackgroundMessageHandler();

// The native projects start the app by this name.
AppRegistry.registerComponent('Mobile', () => App);

if (typeof document !== 'undefined') {
  AppRegistry.runApplication('Mobile', { rootTag: document.getElementById('root') });
}
