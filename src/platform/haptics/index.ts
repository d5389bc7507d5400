import * as Haptics from 'expo-haptics';

/** A short, light tap under the member's finger; nothing on a device that cannot. */
export const triggerLightHaptic = () => {
  Haptics.impactAsync(Haptics.ImpactFeedbackStyle.Light).catch(() => {});
};
