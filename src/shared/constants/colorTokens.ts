/**
 * Bare colour tokens, without React: constants read them as well as the theme.
 * Components take colours from the runtime theme, never from here.
 */

type ColorScheme = 'light' | 'dark';

/**
 * The colours that a custom colour has in one scheme, as two pairs of a background and the content
 * on it. All four are written out by hand and none is worked out from another, so whoever changes
 * `color` has to choose the other three again.
 */
interface CustomColorGroup {
  color: string;
  /**
   * Must stay readable on `color`, so it can differ between the schemes: `warn` has white on
   * '#9d5604' in light and '#1f1f1f' on '#fbb847' in dark.
   */
  onColor: string;
  /**
   * The softer background of the two. It is pale in the light scheme and deep in the dark one: for
   * `success`, '#98f8a6' and '#005227'.
   */
  colorContainer: string;
  /**
   * Goes the other way from its container, dark on pale in light and pale on deep in dark: for
   * `success`, '#002109' and '#6dfe9c'.
   */
  onColorContainer: string;
}

/**
 * A named colour that stands beside the scheme roles, with its own colours for light and dark. The
 * entries are made by `themeColor`, `darkNetworkColor` and `networkColor`, which all go through
 * `customColor` and differ only in the `scheme` and `paletteEligible` that they set.
 */
interface CustomColor {
  name: string;
  /**
   * The first colour of the light list, whatever the dark list holds. For `twitter` it is
   * '#0f1419', while the dark scheme uses '#eff3f4', so code that draws on a dark background has
   * to read `scheme` or `dark.color` instead.
   */
  value: string;
  /**
   * False for all entries below, because `customColor` sets it and no helper overrides it.
   */
  blend: boolean;
  /**
   * True just for what `themeColor` makes: warn, success, accent, approval, upgrade and muted. The
   * same six names end `themePalette` in the exported theme, and the two have to be kept in step
   * by hand.
   */
  paletteEligible: boolean;
  /**
   * Present where the main colour differs between light and dark; it then repeats `light.color`
   * and `dark.color`. When it is absent, `value` holds for both schemes.
   */
  scheme?: Record<ColorScheme, string>;
  light: CustomColorGroup;
  dark: CustomColorGroup;
}

/** Tone (0 black, 100 white) to colour. */
const palettes = {
  primary: {
    0: '#000000',
    10: '#001a42',
    20: '#002e6a',
    25: '#00387f',
    30: '#11448f',
    35: '#23509b',
    40: '#325ca8',
    50: '#4e76c3',
    60: '#6990df',
    70: '#84aafb',
    80: '#aec6ff',
    90: '#d8e2ff',
    95: '#edf0ff',
    98: '#f9f9ff',
    99: '#fefbff',
    100: '#ffffff',
  },
  secondary: {
    0: '#000000',
    10: '#141b2c',
    20: '#293041',
    25: '#343b4d',
    30: '#3f4759',
    35: '#4b5265',
    40: '#575e71',
    50: '#6f778b',
    60: '#8990a5',
    70: '#a4abc0',
    80: '#bfc6dc',
    90: '#dbe2f9',
    95: '#edf0ff',
    98: '#f9f9ff',
    99: '#fefbff',
    100: '#ffffff',
  },
  tertiary: {
    0: '#000000',
    10: '#29132d',
    20: '#402843',
    25: '#4c334f',
    30: '#583e5b',
    35: '#644967',
    40: '#715573',
    50: '#8b6d8d',
    60: '#a687a7',
    70: '#c2a1c3',
    80: '#debcdf',
    90: '#fcd7fb',
    95: '#ffebfc',
    98: '#fff7fa',
    99: '#fffbff',
    100: '#ffffff',
  },
  neutral: {
    0: '#000000',
    4: '#0d0e11',
    6: '#121316',
    10: '#1b1b1f',
    12: '#1f1f23',
    17: '#292a2d',
    20: '#303034',
    22: '#343538',
    24: '#38393c',
    25: '#3b3b3f',
    30: '#46464a',
    35: '#525256',
    40: '#5e5e62',
    50: '#77777a',
    60: '#919094',
    70: '#ababaf',
    80: '#c7c6ca',
    87: '#dbd9dd',
    90: '#e3e2e6',
    92: '#e9e7ec',
    94: '#efedf1',
    95: '#f2f0f4',
    96: '#f5f3f7',
    98: '#faf8fd',
    99: '#fefbff',
    100: '#ffffff',
  },
  neutralVariant: {
    0: '#000000',
    10: '#191b22',
    20: '#2e3038',
    25: '#393b43',
    30: '#44474f',
    35: '#50525a',
    40: '#5c5e66',
    50: '#75777f',
    60: '#8e9099',
    70: '#a9abb4',
    80: '#c5c6d0',
    90: '#e1e2ec',
    95: '#eff0fa',
    98: '#f9f9ff',
    99: '#fefbff',
    100: '#ffffff',
  },
  error: {
    0: '#000000',
    10: '#410002',
    20: '#690005',
    25: '#7e0007',
    30: '#93000a',
    35: '#a80710',
    40: '#ba1a1a',
    50: '#de3730',
    60: '#ff5449',
    70: '#ff897d',
    80: '#ffb4ab',
    90: '#ffdad6',
    95: '#ffedea',
    98: '#fff8f7',
    99: '#fffbff',
    100: '#ffffff',
  },
};

/** Role: light, dark. */
const SCHEME_ROLES = {
  primary: ['#325ca8', '#aec6ff'],
  primaryDim: ['#23509b', '#81a8f9'],
  onPrimary: ['#ffffff', '#002e6a'],
  primaryContainer: ['#d8e2ff', '#11448f'],
  onPrimaryContainer: ['#11448f', '#d8e2ff'],
  primaryFixed: ['#d8e2ff', '#d8e2ff'],
  primaryFixedDim: ['#aec6ff', '#aec6ff'],
  onPrimaryFixed: ['#001a42', '#001a42'],
  onPrimaryFixedVariant: ['#11448f', '#11448f'],
  secondary: ['#575e71', '#bfc6dc'],
  secondaryDim: ['#4b5265', '#dbe2f9'],
  onSecondary: ['#ffffff', '#293041'],
  secondaryContainer: ['#dbe2f9', '#3f4759'],
  onSecondaryContainer: ['#3f4759', '#dbe2f9'],
  secondaryFixed: ['#dbe2f9', '#dbe2f9'],
  secondaryFixedDim: ['#bfc6dc', '#bfc6dc'],
  onSecondaryFixed: ['#141b2c', '#141b2c'],
  onSecondaryFixedVariant: ['#3f4759', '#3f4759'],
  tertiary: ['#715573', '#debcdf'],
  tertiaryDim: ['#644967', '#fcd7fb'],
  onTertiary: ['#ffffff', '#402843'],
  tertiaryContainer: ['#fcd7fb', '#583e5b'],
  onTertiaryContainer: ['#583e5b', '#fcd7fb'],
  tertiaryFixed: ['#fcd7fb', '#fcd7fb'],
  tertiaryFixedDim: ['#debcdf', '#debcdf'],
  onTertiaryFixed: ['#29132d', '#29132d'],
  onTertiaryFixedVariant: ['#583e5b', '#583e5b'],
  error: ['#ba1a1a', '#ffb4ab'],
  errorDim: ['#a80710', '#ff554a'],
  onError: ['#ffffff', '#690005'],
  errorContainer: ['#ffdad6', '#93000a'],
  onErrorContainer: ['#93000a', '#ffdad6'],
  background: ['#faf8fd', '#121316'],
  onBackground: ['#1b1b1f', '#e3e2e6'],
  surface: ['#faf8fd', '#121316'],
  surfaceDim: ['#dbd9dd', '#121316'],
  surfaceBright: ['#faf8fd', '#38393c'],
  surfaceTint: ['#325ca8', '#aec6ff'],
  surfaceContainerLowest: ['#ffffff', '#0d0e11'],
  surfaceContainerLow: ['#f5f3f7', '#1b1b1f'],
  surfaceContainer: ['#efedf1', '#1f1f23'],
  surfaceContainerHigh: ['#e9e7ec', '#292a2d'],
  surfaceContainerHighest: ['#e3e2e6', '#343538'],
  onSurface: ['#1b1b1f', '#e3e2e6'],
  surfaceVariant: ['#e1e2ec', '#44474f'],
  onSurfaceVariant: ['#44474f', '#c5c6d0'],
  outline: ['#75777f', '#8e9099'],
  outlineVariant: ['#858585', '#6F6F6F'],
  shadow: ['#000000', '#000000'],
  scrim: ['#000000', '#000000'],
  inverseSurface: ['#303034', '#e3e2e6'],
  inverseOnSurface: ['#f2f0f4', '#303034'],
  inversePrimary: ['#aec6ff', '#325ca8'],
} as const;

/**
 * Taken from the keys of the table, so a role added there is at once part of this type and of both
 * schemes.
 */
export type SchemeRole = keyof typeof SCHEME_ROLES;

/**
 * Takes one column out of the role table, 0 for light and 1 for dark, and returns it as a flat map
 * from role to colour. For `primary`, index 0 gives '#325ca8' and index 1 gives '#aec6ff'. The
 * cast is needed because `Object.fromEntries` loses the key names; it holds because every role of
 * the table is carried over. Each pair in the table must therefore keep light before dark.
 */
const toScheme = (index: 0 | 1) =>
  Object.fromEntries(Object.entries(SCHEME_ROLES).map(([role, colors]) => [role, colors[index]])) as Record<
    SchemeRole,
    string
  >;

/**
 * Names the colours by their position alone. The parameter type `string[]` fixes neither length
 * nor order, so callers must pass exactly four colours in the order of the pattern; with only
 * three, `onColorContainer` would be undefined.
 */
const toGroup = ([color, onColor, colorContainer, onColorContainer]: string[]): CustomColorGroup => ({
  color,
  onColor,
  colorContainer,
  onColorContainer,
});

/** Each group: colour, content on it, container, content on the container. */
const customColor = (
  name: string,
  light: string[],
  dark: string[],
  own: Partial<CustomColor> = {},
): CustomColor => ({
  name,
  value: light[0],
  blend: false,
  paletteEligible: false,
  light: toGroup(light),
  dark: toGroup(dark),
  ...own,
});

/**
 * For colours that carry a meaning in the product rather than a network's brand. The object passed
 * last is spread over the defaults of `customColor`, which is how `paletteEligible` turns from
 * false to true and `scheme` gets added.
 */
const themeColor = (name: string, light: string[], dark: string[]) =>
  customColor(name, light, dark, {
    paletteEligible: true,
    scheme: { light: light[0], dark: dark[0] },
  });

/** A network whose brand colour is too dark for a dark background. */
const darkNetworkColor = (name: string, light: string[], dark: string[]) =>
  customColor(name, light, dark, { scheme: { light: light[0], dark: dark[0] } });

/**
 * For a network whose main colour, and the content colour on it, are the same in both schemes;
 * only the container pair changes. As no `scheme` is set, a network with two different main
 * colours belongs in `darkNetworkColor`, or its dark colour would show up only in the `dark`
 * group.
 */
const networkColor = (name: string, light: string[], dark: string[]) => customColor(name, light, dark);

/**
 * The theme colours come first, then the networks; each entry gives its light list before its dark
 * one. The entry `warn`, for example, becomes `value` '#9d5604', `scheme` with '#9d5604' for light
 * and '#fbb847' for dark, `light.onColorContainer` '#2e1500' and `dark.colorContainer` '#614000'.
 */
const customColors: CustomColor[] = [
  themeColor(
    'warn',
    ['#9d5604', '#ffffff', '#ffdcc2', '#2e1500'],
    ['#fbb847', '#1f1f1f', '#614000', '#ffddaf'],
  ),
  themeColor(
    'success',
    ['#107836', '#ffffff', '#98f8a6', '#002109'],
    ['#4ade80', '#1f1f1f', '#005227', '#6dfe9c'],
  ),
  themeColor(
    'accent',
    ['#005aa3', '#ffffff', '#d4e3ff', '#001c39'],
    ['#a3c9ff', '#1f1f1f', '#1e4876', '#d3e3ff'],
  ),
  themeColor(
    'approval',
    ['#7c3aed', '#ffffff', '#eaddff', '#25005a'],
    ['#a78bfa', '#ffffff', '#4f319c', '#e8ddff'],
  ),
  themeColor(
    'upgrade',
    ['#df2a2a', '#ffffff', '#ffdad6', '#410002'],
    ['#ff9998', '#1f1f1f', '#792e30', '#ffdad8'],
  ),
  themeColor(
    'muted',
    ['#626975', '#ffffff', '#dce3f1', '#151c26'],
    ['#9ca3af', '#1f1f1f', '#404752', '#dce3f0'],
  ),
  darkNetworkColor(
    'twitter',
    ['#0f1419', '#ffffff', '#dee3ea', '#171c21'],
    ['#eff3f4', '#1f1f1f', '#434849', '#dfe3e4'],
  ),
  networkColor(
    'instagram',
    ['#e53c5f', '#ffffff', '#ffdadc', '#400010'],
    ['#e53c5f', '#ffffff', '#91002f', '#ffdadc'],
  ),
  networkColor(
    'linkedin',
    ['#2867b2', '#ffffff', '#d5e3ff', '#001c3b'],
    ['#2867b2', '#ffffff', '#004787', '#d5e3ff'],
  ),
  networkColor(
    'facebook',
    ['#1877f2', '#ffffff', '#d8e2ff', '#001a41'],
    ['#1877f2', '#ffffff', '#004493', '#d8e2ff'],
  ),
  networkColor(
    'gmb',
    ['#4989f5', '#ffffff', '#d8e2ff', '#001a41'],
    ['#4989f5', '#ffffff', '#004493', '#d8e2ff'],
  ),
  networkColor(
    'youtube',
    ['#ff0033', '#ffffff', '#ffdad8', '#410006'],
    ['#ff0033', '#ffffff', '#930019', '#ffdad8'],
  ),
  networkColor(
    'pinterest',
    ['#e60023', '#ffffff', '#ffdad7', '#410004'],
    ['#e60023', '#ffffff', '#930012', '#ffdad7'],
  ),
  networkColor(
    'line',
    ['#06c755', '#1f1f1f', '#69ff89', '#002108'],
    ['#06c755', '#1f1f1f', '#00531f', '#69ff89'],
  ),
  networkColor(
    'wechat',
    ['#07c160', '#1f1f1f', '#66ff95', '#00210b'],
    ['#07c160', '#1f1f1f', '#005225', '#66ff95'],
  ),
  networkColor(
    'whatsapp',
    ['#25d366', '#1f1f1f', '#66ff8e', '#002109'],
    ['#25d366', '#1f1f1f', '#005322', '#66ff8e'],
  ),
  networkColor(
    'apple_business',
    ['#0abb28', '#ffffff', '#74ff6d', '#002202'],
    ['#0abb28', '#ffffff', '#00530b', '#74ff6d'],
  ),
  networkColor(
    'appstore',
    ['#1ac8fc', '#1f1f1f', '#bde9ff', '#001f2a'],
    ['#1ac8fc', '#1f1f1f', '#004d64', '#bde9ff'],
  ),
  darkNetworkColor(
    'playstore',
    ['#111111', '#ffffff', '#e5e2e1', '#1c1b1b'],
    ['#e8eaed', '#1f1f1f', '#44474a', '#e0e3e6'],
  ),
  darkNetworkColor(
    'tiktok',
    ['#161823', '#ffffff', '#e1e1f1', '#191b26'],
    ['#e6e6e6', '#1f1f1f', '#454747', '#e2e2e2'],
  ),
  networkColor(
    'reddit',
    ['#ff4500', '#ffffff', '#ffdbd1', '#3b0900'],
    ['#ff4500', '#ffffff', '#872000', '#ffdbd1'],
  ),
  darkNetworkColor(
    'threads',
    ['#000000', '#ffffff', '#e2e2e2', '#1b1b1b'],
    ['#f3f5f7', '#1f1f1f', '#444749', '#e0e3e5'],
  ),
  networkColor(
    'bluesky',
    ['#4078f8', '#ffffff', '#dae1ff', '#001849'],
    ['#4078f8', '#ffffff', '#003fa3', '#dae1ff'],
  ),
  darkNetworkColor(
    'web',
    ['#000000', '#ffffff', '#e2e2e2', '#1b1b1b'],
    ['#f3f5f7', '#1f1f1f', '#444749', '#e0e3e5'],
  ),
  networkColor(
    'meta',
    ['#0082fb', '#ffffff', '#d6e3ff', '#001b3d'],
    ['#0082fb', '#ffffff', '#00468c', '#d6e3ff'],
  ),
  networkColor(
    'trustpilot',
    ['#04da8d', '#1f1f1f', '#51ffae', '#002111'],
    ['#04da8d', '#1f1f1f', '#005232', '#51ffae'],
  ),
];

/** The design-token set of the product. */
export const theme = {
  seed: '#3b63ad',
  prefix: '--tl-shared-',
  palettes,
  schemes: { light: toScheme(0), dark: toScheme(1) },
  /** These take the place of a palette tone in both schemes. */
  overrides: { 'outline-variant': { light: '#858585', dark: '#6F6F6F' } },
  customColors,
  themePalette: [
    'primary',
    'secondary',
    'tertiary',
    'error',
    'warn',
    'success',
    'accent',
    'approval',
    'upgrade',
    'muted',
  ],
  themePaletteAliases: {} as Record<string, string>,
};
