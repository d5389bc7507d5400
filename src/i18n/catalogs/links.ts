import { buildSettings } from '@/platform/settings';
import { serviceSettings } from '@/platform/settings/serviceSettings';
import { CommonConstants } from '@/shared/constants/CommonConstants';

const webHost = `${buildSettings.BASE_SUB_DOMAIN ?? 'space'}.${serviceSettings.BASE_DOMAIN}`;

export const HELP_CENTER_EN = CommonConstants.HC_URL;
export const HELP_CENTER_JA = HELP_CENTER_EN.replace('/hc/en-us', '/hc/ja');
export const CREATE_INBOX_ARTICLE_JA = `${HELP_CENTER_JA}/articles/create-shared-inboxes`;
export const MESSAGE_OWNED_ARTICLE = `${HELP_CENTER_EN}/articles/message-thread-owned-by-another-app`;
export const WEB_APP = `https://${webHost}`;
