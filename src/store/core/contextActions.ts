import type { Organization } from '@/shared/records/organization';
import type { Space } from '@/shared/records/space';
import { createActionFactory, entityActionsBuilder } from './actions';

// Every slice hears these, so they lie below all of them; the slices that own them make them part of their own.

export const spaceEntityActions = entityActionsBuilder('@spaces')<Space>();

export const organizationEntityActions = entityActionsBuilder('@organizations')<Organization>();

/** These two end everything that belongs to a signed-in member. */
export const sessionEndActions = {
  logout: createActionFactory('@user/logout')(),
  clearLocalStorage: createActionFactory('@user/clearLocalStorage')(),
};

/** They empty every slice that holds records of an organization, whichever it is. */
export const workspaceEndActions = [
  organizationEntityActions.removeAll,
  spaceEntityActions.removeAll,
  sessionEndActions.logout,
  sessionEndActions.clearLocalStorage,
] as const;

/**
 * They empty every slice that holds records of the current space, and end its reads: a list that is no longer read but
 * still says so would never be asked for again. The first comes also for the same space.
 */
export const spaceEndActions = [spaceEntityActions.setCurrentItemId, ...workspaceEndActions] as const;
