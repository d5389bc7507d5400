import { type Channel, EntityConstants, type ProfileType } from '@/shared/constants/EntityConstants';
import type { SocialProfile } from '@/shared/records/profile';

// The links are glued from values of records: none may leave its path segment or change the host.
const link = (origin: string, ...segments: string[]) =>
  [origin, ...segments.map((segment) => encodeURIComponent(segment))].join('/');

const hostOf = (subdomain: string, baseDomain: string) => {
  if (!/^[a-z\d](?:[a-z\d-]*[a-z\d])?$/i.test(subdomain)) throw new Error('The subdomain is no host label');
  return `https://${subdomain}.${baseDomain}`;
};

const AUTHORIZATION_OF_TYPE: Partial<Record<ProfileType, string>> = {
  fb_ad_account: 'facebook_ad_account',
  tiktok_ad_account: 'tiktok_ad_account',
  linkedin_ad_account: 'linkedin_ad_account',
  fb_ig_business: 'instagram_facebook_login',
};

const profileType = (network: Channel, type?: ProfileType) => {
  if (network === 'gmb' && !type?.endsWith('_ad_account')) return 'google_my_business';
  return (type && AUTHORIZATION_OF_TYPE[type]) ?? network;
};

export const authorizeProfile = (origin: string, spaceId: string, network: Channel, type?: ProfileType) =>
  link(origin, 'v1', 'spaces', spaceId, `${profileType(network, type)}_authorize`);

export const authorizeProfileExternal = (
  origin: string,
  sharedLinkId: string,
  network: Channel,
  type?: ProfileType,
) => link(origin, 'shared_link', sharedLinkId, `${profileType(network, type)}_authorize`);

export const reauthenticateProfile = (origin: string, { id }: Pick<SocialProfile, 'id'>) =>
  link(origin, 'v1', 'channels', id, 'reauthenticate');

export const reauthenticateProfileExternal = (
  origin: string,
  { id }: Pick<SocialProfile, 'id'>,
  sharedLinkId: string,
) => link(origin, 'shared_link', sharedLinkId, 'channels', id, 'reauthenticate');

export const convertProfileToFacebookLogin = (origin: string, spaceId: string, profileId: string) =>
  link(origin, 'v1', 'spaces', spaceId, 'instagram_facebook_login_authorize', profileId, 'convert');

export const convertProfileToFacebookLoginExternal = (
  origin: string,
  sharedLinkId: string,
  profileId: string,
) => link(origin, 'shared_link', sharedLinkId, 'instagram_facebook_login_authorize', profileId, 'convert');

export const authorizeAnalyticsProperty = (origin: string, spaceId: string, propertyType: string) =>
  link(origin, 'v1', 'spaces', spaceId, `${propertyType}_authorize`);

export const authorizeBitlyAccount = (origin: string, spaceId: string) =>
  link(origin, 'v1', 'spaces', spaceId, 'bitly_authorize');

export const authorizeSlackTeam = (origin: string, spaceId: string) =>
  link(origin, 'v1', 'spaces', spaceId, 'slack_authorize');

export const authorizeCanvaAccount = (origin: string) => link(origin, 'v1', 'canva_authorize');

export const getSharedLinkExternalURL = (subdomain: string, baseDomain: string, path: string) =>
  `${hostOf(subdomain, baseDomain)}${path.startsWith('/') ? '' : '/'}${path}`;

export const getExternalApprovalURL = (baseUrl: string) => `${baseUrl}/planner/approvals`;

const resendForm = (subdomain: string, baseDomain: string, pathType: string) =>
  `${hostOf(subdomain, baseDomain)}/external_user/magic_link/resend_form?pathType=${pathType}&external=1`;

export const getExternalApprovalAuthRedirectURL = (subdomain: string, baseDomain: string) =>
  resendForm(subdomain, baseDomain, 'PLANNER_APPROVAL');

export const getExternalDashboardAuthRedirectURL = (subdomain: string, baseDomain: string) =>
  resendForm(subdomain, baseDomain, 'DASHBOARD');

const EXTERNALLY_AUTHORIZED: ReadonlySet<string> = new Set(
  [...EntityConstants.SOCIAL_NETWORKS, 'whatsapp', 'reddit'].filter((network) => network !== 'bluesky'),
);

export const canAuthorizeExternally = (network: string) => EXTERNALLY_AUTHORIZED.has(network);

export const is12Hr = (clockFormat: unknown) => clockFormat === 12;
