import { serviceSettings } from '@/platform/settings/serviceSettings';
import { PageIconConstants, type PageIconPicker } from '@/shared/constants/PageIconConstants';
import type { PageIcon } from '@/shared/records/pageIcon';
import { getRandomColorName } from './appColors';
import { isLocalDomain } from './isSecureUrl';
import { rememberPerArgument } from './rememberPerArgument';

type IconOf<Type extends PageIcon['type']> = Extract<PageIcon, { type: Type }>;

/** A record without an icon shows one of these, drawn at random. */
export const PAGE_ICON_POSITIVE_EMOJIS =
  '🎉 💐 🌟 ✨ 🌻 🍀 🌸 🎵 🎶 🎤 🎧 🎷 🎸 🎹 🎺 🎻 🥁 🏅 🏆 🥇 🥈 🥉 🎖 🎬 🎨 🎭 🎪 🎫 🎟️ 🎢 🎠 🎡 🎯 🎳 ⛳ 🎈 🎀 📁 📂 📄 📅 📆 📇 📈 📘 📊 📋 📌 📍 📎 📏 📐'.split(
    ' ',
  );

export const PAGE_ICON_COLOR_DEFAULT: IconOf<'color'> = { type: 'color', color: 'lightgray' };

/** Where the picture of an icon lies. Its names come from records, so they are encoded. */
export const pageIconUrl = (baseDomain: string, icon: string, color: string, mode: 'light' | 'dark') => {
  const origin = isLocalDomain(baseDomain)
    ? `http://${baseDomain}`
    : `https://${serviceSettings.ICON_HOST}.${baseDomain}`;
  return `${origin}/icons/${encodeURIComponent(icon)}_${encodeURIComponent(color)}.svg?mode=${mode}`;
};

export const pageIconRandom = (): IconOf<'emoji'> => ({
  type: 'emoji',
  emoji: PAGE_ICON_POSITIVE_EMOJIS[Math.floor(Math.random() * PAGE_ICON_POSITIVE_EMOJIS.length)]!,
});

export const createPageIconColor = (color: string): IconOf<'color'> => ({ type: 'color', color });

export const pageIconColorRandom = () => createPageIconColor(getRandomColorName());

export const isPageIconPickerSupported = (type: string): type is PageIconPicker =>
  (PageIconConstants.PICKERS as readonly string[]).includes(type);

export const createAvatarPageIcon = (url: string | null | undefined, initials: string): IconOf<'avatar'> => ({
  type: 'avatar',
  avatar: { url: url ?? null, initials },
});

export const createPageIconWebIcon = (
  webIcon: string,
  color?: string,
  rounded?: boolean,
): IconOf<'webIcon'> => ({ type: 'webIcon', webIcon: { webIcon, color, rounded } });

/** One shared, frozen record for each name. */
export const createPageIconIcon = rememberPerArgument(
  (icon: string): IconOf<'icon'> =>
    Object.freeze({ type: 'icon', icon: Object.freeze({ icon, color: 'gray' }) }),
);

export const coercePageIcon = (icon: PageIcon | string): PageIcon =>
  typeof icon === 'object' && icon !== null && 'type' in icon ? icon : createPageIconWebIcon(icon);
