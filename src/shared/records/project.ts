import type { PageIcon } from './pageIcon';

export type ProjectSection = {
  id: string;
  type: string;
  name?: string;
  icon?: PageIcon;
  /** The lowest comes first. */
  weight?: number;
  /** What holds the section; `entityType` is "project" for a project's. */
  parent?: { entityType: string; id: string };
  engageInbox?: { engageInboxId?: string };
  assets?: { folderId?: string; view?: 'folders' | 'assets' };
};

/** A board of a space. Further fields are kept as the server sends them. */
export type Project = {
  id: string;
  spaceId: string;
  name?: string;
  icon?: PageIcon;
  sections?: ProjectSection[];
  /** Ids of the channels and channel groups offered for its posts. */
  dataSources?: string[];
};
