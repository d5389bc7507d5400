import type { PageIcon } from './pageIcon';

/** One entry of the member's notification feed. Further fields are kept as the server sends them. */
export type NotificationItem = {
  id: string;
  organizationId: string;
  spaceId?: string;
  /** "cleared" means archived. */
  state: 'read' | 'unread' | 'cleared';
  categories?: string[];
  updatedAt?: string;
  unreadStoryCount?: number;
  primaryStory?: { unread?: boolean };
  display?: { newCount?: number; newLabel?: string | null; reason?: { icon?: PageIcon } };
};
