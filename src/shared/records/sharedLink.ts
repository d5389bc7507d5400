import type { CreatedBy } from './createdBy';

/** What people outside the organization can open through a link. */
export type SharedLinkType =
  'reportDashboard' | 'publishCalendar' | 'publishPost' | 'postGroup' | 'project' | 'channelManage';

/** Further fields are kept as the server sends them. */
export type SharedLink = {
  id: string;
  type: SharedLinkType;
  /** ISO 8601; null for no end. */
  expireAt?: string | null;
  /** What visitors read at the top. */
  page?: { attributes?: { title?: string; description?: string } };
  /** Whether visitors must be authorized. */
  authzRequired?: boolean;
  createdAt?: string;
  createdBy?: CreatedBy | null;
  reportDashboard?: { id?: string; dateRange?: unknown };
  project?: {
    id?: string;
    dateRange?: unknown;
    sections?: unknown;
    /** Megabytes that visitors may upload. */
    upload?: { allowed?: boolean; maxMb?: number | null; remainingMb?: number };
  };
  publishCalendar?: { dateRange?: unknown; dataSources?: unknown; filters?: unknown; calendars?: unknown };
  channelManage?: { channels?: unknown; allowedSocialNetworks?: string[] };
  /** The post's id. */
  publishPost?: string;
  /** The group's id. */
  postGroup?: string;
};
