import { cacheDirectory, deleteAsync } from 'expo-file-system/legacy';

const drop = (uri: string) => deleteAsync(uri, { idempotent: true }).catch(() => {});

/** The picker hands over copies, which nobody else removes. */
const OF_PICKER = /^file:.*\/ImagePicker\//;

/** For a file that is up, or not wanted any more. What does not lie with the picker's copies stays. */
export const dropPickedFile = (uri: string) => {
  if (OF_PICKER.test(uri)) drop(uri);
};

let earlierPicks: Promise<unknown> | undefined;

/**
 * An app that is ended while a film goes up leaves its copy behind, and an iPhone also the form that held it. Called before
 * the first pick of each run, when all that lies there is of an earlier one.
 */
export const dropEarlierPicks = () => {
  earlierPicks ??= Promise.all(
    ['ImagePicker', 'uploads'].map((folder) => drop(`${cacheDirectory}${folder}`)),
  );
  return earlierPicks;
};
