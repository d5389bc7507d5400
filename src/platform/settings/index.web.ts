import { type BuildSettings, settingsFromBuild } from './fromBuild';

/** In the browser the page may hand over settings, so that one build serves every host and port. */
export const buildSettings: BuildSettings = {
  ...settingsFromBuild,
  ...(globalThis as { tallowmereSettings?: BuildSettings }).tallowmereSettings,
};
