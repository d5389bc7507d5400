import type { MediaEntity } from './media';
import type { Tagging } from './tag';

/** An event of a content calendar. Further fields are kept as the server sends them. */
export type CalendarEvent = {
  id: string;
  calendarId: string;
  name?: string;
  description?: string;
  start?: { dateTime?: string; date?: string };
  medias?: MediaEntity[];
  tags?: string[];
  watchers?: unknown[];
  taggings?: Tagging[];
  createdBy?: unknown;
};
