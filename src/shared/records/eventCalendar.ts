import type { CreatedBy } from './createdBy';

/**
 * A content calendar. `Creator` is the creator's id in the store, else the creator. Further fields are kept as
 * the server sends them.
 */
type EventCalendarOf<Creator> = {
  id: string;
  name?: string;
  description?: string;
  /** The calendar that new events of the space go to. */
  isDefault?: boolean;
  createdBy?: Creator | null;
};

export type EventCalendar = EventCalendarOf<CreatedBy>;
export type StoredEventCalendar = EventCalendarOf<string>;
