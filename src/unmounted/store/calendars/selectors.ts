/*
 * Gives readers the space's own calendars with their creators, and beside them the selection, the
 * default and the subscribed calendars. `allCalendars` puts the own ones first and the subscribed
 * ones behind.
 */
import type { EventCalendar } from '@/shared/records/eventCalendar';
import { BaseEntitySelectors, type RootSelector } from '@/store/core/selectors';
import { joinCreators } from '@/store/workspace/createdBys/creators';
import type { CreatedBysSelectors } from '@/store/workspace/createdBys/selectors';
import type { StoredCalendar } from './calendarsUtils';
import type { CalendarsState } from './reducer';

/** Hands out calendars with their creator, or null where the creator isn't known. */
export class CalendarsSelectors extends BaseEntitySelectors<EventCalendar, CalendarsState> {
  readonly selectedCalendars = this.cs([this.state], ({ selectedCalendars }) => selectedCalendars);
  /**
   * Looks among the own calendars alone, and is undefined when none is marked.
   */
  readonly defaultCalendar = this.cs([this.all], (calendars) => calendars.find(({ isDefault }) => isDefault));
  /** As they came, without their creators. */
  readonly subscribedCalendars = this.cs([this.state], ({ subscribedCalendars }) => subscribedCalendars);
  readonly allCalendars = this.cs([this.all, this.subscribedCalendars], (own, subscribed) => [
    ...own,
    ...subscribed,
  ]);

  /**
   * The fields above are set once super() has returned, so `all` must be final by then. Replaced
   * later, it would leave `defaultCalendar` and `allCalendars` on the former one.
   */
  constructor(state: RootSelector<CalendarsState>, createdBys: CreatedBysSelectors) {
    super(state, joinCreators<EventCalendar, StoredCalendar>(state, createdBys));
  }
}
