import { type BuildSettings, settingsFromBuild } from './fromBuild';

/** The texts that the build was given. An absent setting and an empty one differ. */
export const buildSettings: BuildSettings = settingsFromBuild;
