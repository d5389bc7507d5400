import { Avatar } from 'react-native-paper';

/** A round icon badge, picture or text. */
export const PaperAvatar = Avatar;
