import { configureFonts, DefaultTheme, type MD3Theme } from 'react-native-paper';
import { type SchemeRole, theme as tokens } from '@/shared/constants/colorTokens';
import { getMaxTextScale } from './textScale';

/** Roles of the kit and the app that the token set has no value for, each readable on its own ground. */
const OWN_ROLES = {
  light: {
    surfaceDisabled: 'rgba(27, 27, 31, 0.12)',
    onSurfaceDisabled: 'rgba(27, 27, 31, 0.38)',
    backdrop: 'rgba(27, 27, 31, 0.6)',
    surface1: '#f0f0f9',
    surface2: '#eaecf6',
    surface3: '#e4e7f4',
    surface4: '#e2e5f3',
    surface5: '#b8c6e9',
    success: '#107836',
    successContainer: '#c9f7ce',
    warnSecondary: '#9d5604',
    onWarnSecondary: '#ffffff',
    warnSecondaryContainer: '#ffeeda',
    onWarnSecondaryContainer: '#2e1500',
    onShadow: '#ffffff',
    positiveRecommendation: '#107836',
    negativeRecommendation: '#626975',
    starRating: '#946200',
  },
  dark: {
    surfaceDisabled: 'rgba(227, 226, 230, 0.12)',
    onSurfaceDisabled: 'rgba(227, 226, 230, 0.38)',
    backdrop: 'rgba(0, 0, 0, 0.6)',
    surface1: '#1b1e25',
    surface2: '#252a36',
    surface3: '#2a303d',
    surface4: '#2c3240',
    surface5: '#46536f',
    success: '#4ade80',
    successContainer: '#004a22',
    warnSecondary: '#fbb847',
    onWarnSecondary: '#1f1f1f',
    warnSecondaryContainer: '#453006',
    onWarnSecondaryContainer: '#ffddaf',
    onShadow: '#ffffff',
    positiveRecommendation: '#4ade80',
    negativeRecommendation: '#9ca3af',
    starRating: '#ffc83d',
  },
};

export type ThemeColorRole = SchemeRole | keyof (typeof OWN_ROLES)['light'];

export type AppTheme = Omit<MD3Theme, 'colors'> & {
  colors: MD3Theme['colors'] & Record<ThemeColorRole, string>;
};

/** `textScale` enlarges the type scale where the device does not enlarge texts by itself. */
export const createTheme = (dark: boolean, textScale = 1): AppTheme => {
  const scheme = dark ? 'dark' : 'light';
  const own = OWN_ROLES[scheme];
  const fonts = Object.fromEntries(
    Object.entries(configureFonts()).map(([variant, style]) => {
      if (!('fontSize' in style)) return [variant, style];
      const scale = Math.min(textScale, getMaxTextScale(variant));
      return [variant, { ...style, fontSize: style.fontSize * scale, lineHeight: style.lineHeight * scale }];
    }),
  ) as MD3Theme['fonts'];
  return {
    ...DefaultTheme,
    dark,
    mode: 'adaptive',
    fonts,
    colors: {
      ...DefaultTheme.colors,
      ...tokens.schemes[scheme],
      ...own,
      elevation: {
        level0: 'transparent',
        level1: own.surface1,
        level2: own.surface2,
        level3: own.surface3,
        level4: own.surface4,
        level5: own.surface5,
      },
    },
  };
};
