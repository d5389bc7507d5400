import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { triggerLightHaptic } from '@/platform/haptics';
import { messageReactionIcon } from '@/shared/utils/messageReactions';
import { IconButton } from '@/ui/shared/buttons/IconButton';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { useReactionColor } from './useReactionColor';

interface Props {
  /** What the button shows and toggles. */
  reaction?: string;
  /** Whether the channel has reacted so. */
  value: boolean;
  socialNetwork?: string;
  /** None: the network knows likes only. */
  supportedReactions?: readonly string[];
  onReactionUpdated: (isLiked: boolean, reaction?: string) => void;
}

/** Likes with a tap; a long press offers the network's other reactions. */
export const MessageReactionButton = deepMemo(
  ({ reaction = 'LIKE', value, socialNetwork, supportedReactions, onReactionUpdated }: Props) => {
    const intl = useIntl();
    const { colors } = useTheme();
    const color = useReactionColor(socialNetwork, value);
    const [isOpen, setIsOpen] = useState(false);
    const hasReactions = Boolean(supportedReactions?.length);
    const toLabel = (type: string) => intl.formatMessage({ id: 'engage.message.reaction' }, { type });
    if (isOpen) {
      return (
        <View style={[styles.strip, { backgroundColor: colors.surface }]}>
          {supportedReactions?.map((type) => (
            <IconButton
              key={type}
              icon={messageReactionIcon(type, socialNetwork)}
              size={20}
              iconColor={colors.onSurface}
              accessibilityLabel={toLabel(type)}
              onPress={() => onReactionUpdated(true, type)}
            />
          ))}
        </View>
      );
    }
    const openPicker = () => {
      triggerLightHaptic();
      setIsOpen(true);
    };
    return (
      <IconButton
        icon={messageReactionIcon(reaction, socialNetwork, value)}
        size={20}
        iconColor={color}
        accessibilityLabel={toLabel(reaction)}
        accessibilityState={{ selected: value }}
        onPress={() => (hasReactions ? onReactionUpdated(!value, reaction) : onReactionUpdated(!value))}
        onLongPress={hasReactions ? openPicker : undefined}
      />
    );
  },
);

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', borderRadius: 22, elevation: 3, boxShadow: '0 1px 4px rgba(0, 0, 0, 0.3)' },
});
