import { type BuildSettings, settingsFromBuild } from './fromBuild';

/**
 * The texts that the build was given. An absent setting and an empty one differ. Whoever starts the app, a page or a
 * test, may hand over others, so that one build serves every host and port.
 */
export const buildSettings: BuildSettings = {
  ...settingsFromBuild,
  ...(globalThis as { tallowmereSettings?: BuildSettings }).tallowmereSettings,
};
