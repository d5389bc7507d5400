import { Alert } from 'react-native';
import type { SystemAlert } from './SystemAlert';

/** The system's own alert, above everything that the app shows. */
export const showAlert = ({ title, message, buttons, cancelable = false }: SystemAlert) =>
  Alert.alert(title, message, buttons, { cancelable });
