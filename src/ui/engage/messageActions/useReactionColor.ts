import { showHeartIcon } from '@/shared/utils/messageReactions';
import { useTheme } from '@/ui/shared/theme/useTheme';

/** A given like is a red heart on some networks, and of the app's own colour on the others. */
export const useReactionColor = (network: string | undefined, isActive: boolean) => {
  const { colors } = useTheme();
  if (!isActive) return colors.onSurface;
  return showHeartIcon(network) ? colors.error : colors.primary;
};
