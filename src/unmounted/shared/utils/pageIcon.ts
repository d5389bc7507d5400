import type { UserTheme } from '@/shared/constants/CommonConstants';
import type { PageIcon } from '@/shared/records/pageIcon';
import { isPageIconPickerSupported } from '@/shared/utils/pageIcon';

export const USER_THEME_ICON_MAP = {
  auto: 'system-theme',
  light: 'light-mode',
  dark: 'dark-mode',
} as const satisfies Record<UserTheme, string>;

export const isPageIconPickerSupportedByIcon = (icon: PageIcon) => isPageIconPickerSupported(icon.type);
