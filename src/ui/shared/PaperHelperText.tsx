import { HelperText } from 'react-native-paper';

/** A small line of help or error text under a field. */
export const PaperHelperText = HelperText;
