import type { CreatedBy } from './createdBy';
import type { PageIcon } from './pageIcon';

/** One automation step of a saved reply. Its value lies in `actionData` under its own type. */
export type MacroAction = {
  type: string;
  actionData?: Record<string, unknown>;
};

/** A saved reply. */
export type Macro = {
  id: string;
  name?: string;
  icon?: PageIcon;
  /** May hold "{{name}}", "{{first_name}}" and "{{last_name}}". */
  body?: string;
  actions?: MacroAction[] | null;
  visibility?: { visibleToAll?: boolean; userOrGroupIds?: string[] };
  customNavFolderId?: string;
  /** Null means every channel. */
  availableOn?: unknown;
  availableOnChannelIds?: string[];
  organizationId?: string;
  spaceId?: string;
  createdBy?: CreatedBy | null;
};
