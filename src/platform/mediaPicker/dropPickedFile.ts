import { deleteAsync } from 'expo-file-system/legacy';

/** The picker hands over copies, which nobody else removes. */
const OF_PICKER = /^file:.*\/ImagePicker\//;

/** For a file that is up, or not wanted any more. What does not lie with the picker's copies stays. */
export const dropPickedFile = (uri: string) => {
  if (OF_PICKER.test(uri)) deleteAsync(uri, { idempotent: true }).catch(() => {});
};
