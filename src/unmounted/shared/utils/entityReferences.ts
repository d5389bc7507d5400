const SIDENAV_ENTITY_TYPES = [
  'contact',
  'conversation',
  'asset',
  'publishPost',
  'postGroup',
  'socialProfile',
  'socialProfileGroup',
  'calendarEvent',
  'widget',
  'statusUpdate',
] as const;

/** Kinds of records that the side navigation can open. Others exist. */
type SidenavEntityType = (typeof SIDENAV_ENTITY_TYPES)[number];
export type EntityType = SidenavEntityType | (string & {});

/** Which kind of record, and which one. */
export type EntityReference = { entityType: EntityType; id: string };

export const isEntityReferenceOfType = (reference: EntityReference, entityType: EntityType) =>
  reference.entityType === entityType;

export const isEntityTypeSupportedinSidenav = (entityType: EntityType): entityType is SidenavEntityType =>
  (SIDENAV_ENTITY_TYPES as readonly string[]).includes(entityType);

export const getEntityDeepLinkPath = (id: string) => `/e/${encodeURIComponent(id)}`;

export const getEntityShareUrl = (baseAddress: string, id: string) =>
  `${baseAddress}${getEntityDeepLinkPath(id)}`;

/** The pages behind the actions of onboarding banners, as segments of their path. */
export const FEATURE_ONBOARDING_INTERNAL_ROUTES_MAP = {
  'navigate-invite-team-members': ['settings', 'users', 'add'],
  'navigate-connect-social-profile': ['dashboard', 'add'],
  'navigate-publish-planner-month': ['publish', 'planner', 'planner_my_views', 'all', 'calendar', 'month'],
  'navigate-engage': ['engage'],
  'navigate-reports': ['reports'],
  'navigate-brand-voice': ['settings', 'brand-voice'],
} as const;
