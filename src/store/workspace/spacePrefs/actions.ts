import { createActionFactory, createActionName, entityActionsBuilder } from '@/store/core/actions';

/** What the member left behind in one space, on this device only. */
export type SpacePrefs = {
  /** The space's id. */
  id: string;
  engageReplies?: Record<string, object>;
  lastUsedProfiles?: unknown;
  timezone?: unknown;
  /** Drafts of the compose page: JSON texts, kept as they are. */
  [composeDraft: string]: unknown;
};

export const spacePrefsActions = {
  ...entityActionsBuilder('@spacePrefs')<SpacePrefs>(),
  updateEngageReply: createActionFactory(createActionName('@spacePrefs/updateEngageReply'))<{
    spaceId: string;
    id: string;
    data: object;
  }>(),
  clearEngageReply: createActionFactory(createActionName('@spacePrefs/clearEngageReply'))<{
    spaceId: string;
    id: string;
  }>(),
  updateComposeValue: createActionFactory(createActionName('@spacePrefs/updateComposeValue'))<{
    spaceId: string;
    data: Record<string, unknown>;
  }>(),
  composeLastUsedProfiles: createActionFactory(createActionName('@spacePrefs/composeLastUsedProfiles'))<{
    spaceId: string;
    profiles: unknown;
  }>(),
  updateTimezone: createActionFactory(createActionName('@spacePrefs/updateTimezone'))<{
    spaceId: string;
    timezone: unknown;
  }>(),
};
