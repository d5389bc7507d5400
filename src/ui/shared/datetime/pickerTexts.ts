import { en, ja, registerTranslation } from 'react-native-paper-dates';

// The toolkit's pickers end the app in a language whose texts they don't know.
registerTranslation('en', en);
registerTranslation('ja', ja);
