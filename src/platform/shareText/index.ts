import { Share } from 'react-native';
import type { ShareText } from './ShareText';

export const shareText: ShareText = async (text) => {
  await Share.share({ message: text });
  return false;
};
