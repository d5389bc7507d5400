export { AnalyticsProvider } from '@/core/analytics/AnalyticsProvider';
export { useAnalytics } from '@/core/analytics/useAnalytics';
export { AuthContext, AuthProvider, useAuth } from '@/core/auth/AuthProvider';
export { KeychainContext, useKeychain } from '@/core/auth/keychain';
export { useVideoComponent, VideoComponentProvider } from '@/core/bridges/videoComponent';
export { AppConfig } from '@/core/config/AppConfig';
export { ConfigContext, ConfigProvider, useConfig } from '@/core/config/useConfig';
export { LoggerContext, LoggerLevel, LoggerProvider, useLogger } from '@/core/logger/logger';
export { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
