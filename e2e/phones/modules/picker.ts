// The photo library and the camera. Both open in place of the app, and answer when the member is back.
import type { Props } from '../views';
import type { Covers } from './covers';
import type { Disk } from './storage';

/**
 * The files that the member picks; none: they close it; an error: it does not open. `late`: Android ends the app behind
 * it, and hands them to the next start.
 */
export type Picks = Props[] | Error | { late: Props[] };

type Parts = { isIos: boolean; disk: Disk; covers: Covers; pick(): Picks };

export const createPicker = ({ isIos, disk, covers, pick }: Parts) => {
  let isKnown = true;
  /** The picker copies what was chosen into the app's cache. */
  const handOver = (assets: Props[]) => {
    for (const { uri, fileName } of assets) disk.files.set(String(uri), Buffer.from(String(fileName)));
    return { canceled: false, assets };
  };
  const open = async () => {
    if (!isKnown) throw new Error('Attempting to launch an unregistered ActivityResultLauncher');
    const assets = pick();
    if (assets instanceof Error) throw assets;
    if ('late' in assets) {
      disk.picked = assets.late.length > 0 ? assets.late : undefined;
      return new Promise(() => {});
    }
    await covers.openLibrary();
    return assets.length > 0 ? handOver(assets) : { canceled: true, assets: null };
  };
  return {
    /** Android knows the pickers of the app's first window only. */
    forget: () => {
      isKnown = isIos;
    },
    module: {
      requestCameraPermissionsAsync: async () => {
        await covers.ask('camera');
        return { granted: true, status: 'granted' };
      },
      getPendingResultAsync: async () => {
        const { picked } = disk;
        disk.picked = undefined;
        return picked ? handOver(picked) : null;
      },
      launchImageLibraryAsync: open,
      launchCameraAsync: open,
    },
  };
};
