import { View } from 'react-native';
import { Button, type ButtonProps } from '@/ui/shared/buttons/Button';

/** A button that the network's readers can press. Here it is a picture, and leaves touches to what is around it. */
export const PicturedButton = (props: Pick<ButtonProps, 'mode' | 'style' | 'children'>) => (
  <View pointerEvents="none">
    <Button {...props} accessibilityRole="text" />
  </View>
);
