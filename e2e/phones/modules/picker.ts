// The photo library and the camera. Both open in place of the app, and answer when the member is back.
import type { Props } from '../views';
import type { Covers } from './covers';

/** The files that the member picks; none: they close it; an error: it does not open. */
export type Picks = Props[] | Error;

type Parts = { isIos: boolean; covers: Covers; pick(): Picks };

export const createPicker = ({ isIos, covers, pick }: Parts) => {
  let isKnown = true;
  const open = async () => {
    if (!isKnown) throw new Error('Attempting to launch an unregistered ActivityResultLauncher');
    const assets = pick();
    if (assets instanceof Error) throw assets;
    await covers.openLibrary();
    return { canceled: assets.length === 0, assets: assets.length === 0 ? null : assets };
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
      launchImageLibraryAsync: open,
      launchCameraAsync: open,
    },
  };
};
