import { ColorConstants, type ColorName } from '@/shared/constants/ColorConstants';
import { rememberPerArgument } from './rememberPerArgument';

type ContrastColor = 'white' | 'black';

/** A named colour with the text colour that is readable on it. */
export type AppColor = { name: ColorName; color: string; contrast: ContrastColor };

const toRgb = (color: string) => {
  const [, ...channels] = /^#([\da-f]{2})([\da-f]{2})([\da-f]{2})$/i.exec(color) ?? [];
  if (channels.length > 0) return channels.map((channel) => Number.parseInt(channel, 16));
  // Other notations are rare, and their library would slow down every start.
  const { parseColor }: typeof import('./parseColor') = require('./parseColor');
  return parseColor(color);
};

/** Relative luminance as WCAG 2 defines it; colour libraries round it, which turns close calls round. */
const luminance = (color: string) => {
  const [red, green, blue] = toRgb(color).map((channel) => {
    const share = channel / 255;
    return share <= 0.03928 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  }) as [number, number, number];
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
};

/** The text colour with the higher contrast against a background. */
export const getContrastColor = rememberPerArgument((color: string): ContrastColor => {
  const background = luminance(color) + 0.05;
  return 1.05 / background >= background / 0.05 ? 'white' : 'black';
});

const toAppColor = (name: ColorName): AppColor => {
  const color = ColorConstants.COLORS[name];
  return { name, color, contrast: getContrastColor(color) };
};

export const APP_COLORS: readonly AppColor[] = ColorConstants.COLOR_NAMES.map(toAppColor);
export const APP_COLOR_DEFAULT = toAppColor('cornsilk');

const colorsByName = new Map<string | null | undefined, AppColor>(
  APP_COLORS.map((color) => [color.name, color]),
);

export const getColorOb = (name: string | null | undefined): AppColor =>
  colorsByName.get(name) ?? APP_COLOR_DEFAULT;

export const getFormattingStyleFromColor = rememberPerArgument((name: string | null | undefined) => {
  const { color, contrast } = getColorOb(name);
  return { 'background-color': color, color: contrast };
});

export const getRandomColorName = (): ColorName => {
  const { COLOR_NAMES } = ColorConstants;
  return COLOR_NAMES[Math.floor(Math.random() * COLOR_NAMES.length)] ?? 'cornsilk';
};

let randomColor: string | undefined;

/** Drawn once: everything that asks while the app runs gets the same colour. */
export const getRandomColor = () => {
  randomColor ??= `#${Math.floor(Math.random() * 0x1000000)
    .toString(16)
    .toUpperCase()
    .padStart(6, '0')}`;
  return randomColor;
};
