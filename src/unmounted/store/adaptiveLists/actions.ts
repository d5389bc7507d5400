import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';
import type { EntityMap } from '@/store/core/entityAdapter';

/** How often an item of a list was used, and what the list shows for it. */
export interface AdaptiveListCounter {
  id: string;
  count: number;
  data: unknown;
}

export interface CounterTable {
  ids: string[];
  entities: EntityMap<AdaptiveListCounter>;
}

/** How the lists of a space were used, by a name that each list chooses. */
export interface SpaceAdaptiveLists {
  id: string;
  /** The values used last, by field. */
  lastUsed: Record<string, unknown>;
  frequentlyUsed: Record<string, CounterTable>;
  suggestions: Record<string, CounterTable>;
}

type ListItem = { key: string; id: string };

export const adaptiveListsActions = {
  ...entityActionsBuilder('@adaptiveLists')<SpaceAdaptiveLists>(),
  ...requestActions('@adaptiveLists/fetchItems')<void, SpaceAdaptiveLists[]>(),
  updateLastUsed: createActionFactory('@adaptiveLists/updateLastUsed')<{
    spaceId: string;
    lastUsed: Record<string, unknown>;
  }>(),
  updateFrequentlyUsed: createActionFactory('@adaptiveLists/updateFrequentlyUsed')<{
    spaceId: string;
    frequentlyUsed: ListItem;
  }>(),
  updateSuggestions: createActionFactory('@adaptiveLists/updateSuggestions')<{
    spaceId: string;
    suggestions: ListItem & { data: unknown };
  }>(),
  removeSuggestion: createActionFactory('@adaptiveLists/removeSuggestion')<{
    spaceId: string;
    suggestion: ListItem;
  }>(),
  /** Counted for the member, whichever space is open. */
  updateUserFrequentlyUsed: createActionFactory('@adaptiveLists/updateUserFrequentlyUsed')<{
    frequentlyUsed: ListItem;
  }>(),
};

export default adaptiveListsActions;
