import type { Ref } from 'react';
import {
  I18nManager,
  Text as NativeText,
  type TextProps as NativeTextProps,
  StyleSheet,
  type TextStyle,
} from 'react-native';
import { pressAimed } from './aimedPress';
import { getMaxTextScale } from './theme/textScale';
import type { AppTheme } from './theme/theme';
import { useTheme } from './theme/useTheme';

export type TextVariant =
  `${'body' | 'label' | 'title' | 'headline' | 'display'}${'Small' | 'Medium' | 'Large'}`;

export interface TextProps extends NativeTextProps {
  ref?: Ref<NativeText>;
  variant?: TextVariant;
}

/** Phones break a word that is longer than its line. A browser lets it run out of a row, unless told. */
const BROKEN_ANYWHERE = { wordWrap: 'anywhere' } as object;

const styles = new WeakMap<TextStyle, Record<string, TextStyle>>();

/** Made once: a browser then keeps it as a rule, and need not write it out for each text. */
const getStyle = ({ colors, fonts }: AppTheme, variant: TextVariant) => {
  const font = fonts[variant] as TextStyle;
  const ofFont = styles.get(font) ?? {};
  styles.set(font, ofFont);
  ofFont[colors.onSurface] ??= StyleSheet.create({
    text: {
      textAlign: 'left',
      writingDirection: I18nManager.getConstants().isRTL ? 'rtl' : 'ltr',
      color: colors.onSurface,
      ...font,
      ...BROKEN_ANYWHERE,
    },
  }).text;
  return ofFont[colors.onSurface];
};

/** A text in one of the theme's sizes. */
export const Text = ({ variant = 'bodyMedium', style, onPress, ...rest }: TextProps) => (
  <NativeText
    maxFontSizeMultiplier={getMaxTextScale(variant)}
    // As in the system's own labels: Japanese lines don't begin with the end of a word.
    lineBreakStrategyIOS="standard"
    {...rest}
    onPress={onPress && ((event) => pressAimed(event, onPress))}
    style={[getStyle(useTheme(), variant), style]}
  />
);
