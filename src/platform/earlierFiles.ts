import { cacheDirectory, deleteAsync } from 'expo-file-system/legacy';

export const dropFile = (uri: string) => deleteAsync(uri, { idempotent: true }).catch(() => {});

/**
 * Libraries leave their files in folders of the cache, and nobody removes them. What is answered here empties these folders,
 * once for each run of the app: called before the first new file, all that lies there is of an earlier run.
 */
export const dropEarlierFiles = (...folders: string[]) => {
  let dropped: Promise<unknown> | undefined;
  return () => {
    dropped ??= Promise.all(folders.map((folder) => dropFile(`${cacheDirectory}${folder}`)));
    return dropped;
  };
};
