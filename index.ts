// The order matters: the texts and dates of every later module rest on the Intl set-up.
import 'expo';
import '@/i18n/intlSetup';
// In the browser both read the address that opened the page, before a screen changes it.
import '@/platform/authBrowser';
import '@/app/navigation/launchLink';
import '@/platform/linkKeys';
import { AppRegistry } from 'react-native';
import { App } from '@/app/App';
import { registerBackgroundMessageHandler } from '@/app/bridges/FirebaseProvider';
import { startEarly } from '@/app/startEarly';

registerBackgroundMessageHandler();
void startEarly();

// The native projects start the app by this name.
AppRegistry.registerComponent('Mobile', () => App);

if (typeof document !== 'undefined') {
  AppRegistry.runApplication('Mobile', { rootTag: document.getElementById('root') });
}
