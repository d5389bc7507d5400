import { Text, type TextProps } from './Text';
import { useTheme } from './theme/useTheme';

export const Caption = ({ style, ...rest }: TextProps) => (
  <Text variant="bodySmall" {...rest} style={[{ color: useTheme().colors.onSurfaceVariant }, style]} />
);

export const Subheading = (props: TextProps) => <Text variant="titleMedium" {...props} />;
