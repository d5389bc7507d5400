import type { ComponentProps } from 'react';
import { Text as PaperText } from 'react-native-paper';
import { getMaxTextScale } from './theme/textScale';

export type TextVariant =
  `${'body' | 'label' | 'title' | 'headline' | 'display'}${'Small' | 'Medium' | 'Large'}`;

export type TextProps = Omit<ComponentProps<typeof PaperText>, 'variant'> & { variant?: TextVariant };

export const Text = ({ variant = 'bodyMedium', ...rest }: TextProps) => (
  <PaperText
    maxFontSizeMultiplier={getMaxTextScale(variant)}
    // As in the system's own labels: Japanese lines don't begin with the end of a word.
    lineBreakStrategyIOS="standard"
    {...rest}
    variant={variant}
  />
);
