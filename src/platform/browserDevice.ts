import type { PermissionName } from './permissions/Permissions';

/**
 * The "device" that a browser plays. The page may set it before the app starts, to decide what a phone's
 * owner or system would: tests choose answers to permissions, a font scale, installed apps and the
 * notification that opened the app. Later notifications come as page events (see pushMessaging).
 */
interface BrowserDevice {
  permissions?: Partial<Record<PermissionName, 'granted' | 'denied'>>;
  fontScale?: number;
  installedApps?: ('instagram' | 'tiktok')[];
  launchNotification?: Record<string, string>;
}

export const browserDevice = (): BrowserDevice =>
  (globalThis as { tallowmereDevice?: BrowserDevice }).tallowmereDevice ?? {};
