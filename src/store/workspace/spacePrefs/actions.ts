import type { StoredComposeDrafts } from '@/shared/compose/storedDrafts';
import { createActionFactory, entityActionsBuilder } from '@/store/core/actions';

/** What the member left behind in one space, on this device only. */
export type SpacePrefs = StoredComposeDrafts & {
  /** The space's id. */
  id: string;
  engageReplies?: Record<string, object>;
  lastUsedProfiles?: unknown;
  timezone?: unknown;
};

export const spacePrefsActions = {
  ...entityActionsBuilder('@spacePrefs')<SpacePrefs>(),
  updateEngageReply: createActionFactory('@spacePrefs/updateEngageReply')<{
    spaceId: string;
    id: string;
    data: object;
  }>(),
  clearEngageReply: createActionFactory('@spacePrefs/clearEngageReply')<{
    spaceId: string;
    id: string;
  }>(),
  updateComposeValue: createActionFactory('@spacePrefs/updateComposeValue')<{
    spaceId: string;
    data: StoredComposeDrafts;
  }>(),
  composeLastUsedProfiles: createActionFactory('@spacePrefs/composeLastUsedProfiles')<{
    spaceId: string;
    profiles: unknown;
  }>(),
  updateTimezone: createActionFactory('@spacePrefs/updateTimezone')<{
    spaceId: string;
    timezone: unknown;
  }>(),
};
