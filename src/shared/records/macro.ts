import type { CreatedBy } from './createdBy';
import type { PageIcon } from './pageIcon';
import type { Visibility } from './visibility';

/** One automation step of a saved reply. Its value lies in `actionData` under its own type. */
export type MacroAction = {
  type: string;
  actionData?: Record<string, unknown>;
};

/** What an action answers with: texts written beforehand, or the assistant's. */
export type ReplyActionValue = { mode: 'preset' | 'ai'; preset?: { messages: string[] } };

/** A saved reply. */
export type Macro = {
  id: string;
  name?: string;
  icon?: PageIcon;
  /** May hold "{{name}}", "{{first_name}}" and "{{last_name}}". */
  body?: string;
  actions?: MacroAction[] | null;
  visibility?: Visibility;
  customNavFolderId?: string | null;
  /** Ids of the channels and channel groups that may use it. Null means every channel. */
  availableOn?: string[] | null;
  /** The channels among them, those of the groups included. */
  availableOnChannelIds?: string[];
  organizationId?: string;
  spaceId?: string;
  createdBy?: CreatedBy | null;
};

/** In the store the creator lies with all other creators. */
export type StoredMacro = Omit<Macro, 'createdBy'> & { createdBy?: string | null };
