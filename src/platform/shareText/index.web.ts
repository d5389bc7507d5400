import type { ShareText } from './ShareText';

export const shareText: ShareText = async (text) => {
  if (navigator.share) {
    // It also fails when the member closes the sheet.
    await navigator.share({ text }).catch(() => {});
    return false;
  }
  await navigator.clipboard.writeText(text);
  return true;
};
