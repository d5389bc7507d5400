import type { CreatedBy } from './createdBy';

/** A content calendar. Further fields are kept as the server sends them. */
export type EventCalendar = {
  id: string;
  name?: string;
  description?: string;
  /** The calendar that new events of the space go to. */
  isDefault?: boolean;
  createdBy?: CreatedBy | null;
};
