import type { GestureResponderEvent } from 'react-native';

/**
 * For `onPress` of what is pressed long: browsers know no long press by keys, so Enter does it. What has the focus inside
 * answers to its keys itself, and a short tap is for nobody.
 */
export const longPressByKey = (onLongPress?: () => void) => (event: GestureResponderEvent) => {
  const { key, target } = event as unknown as KeyboardEvent;
  if (key === 'Enter' && (target as Element).role === 'group') onLongPress?.();
};
