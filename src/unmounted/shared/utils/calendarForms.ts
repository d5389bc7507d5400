import { CommonConstants } from '@/shared/constants/CommonConstants';
import { PlannerConstants } from '@/shared/constants/PlannerConstants';
import type { CalendarSectionType } from '@/shared/constants/ProjectConstants';
import { guessTimezone } from '@/shared/utils/dateTexts';

export const CALENDAR_NAME_MAXLENGTH = PlannerConstants.CAL_EVENT_TITLE_MAXLENGTH;
export const CALENDAR_DESCRIPTION_MAXLENGTH = PlannerConstants.CAL_EVENT_DESCRIPTION_MAXLENGTH;

export const CALENDAR_INITIAL_VALUE = {
  name: '',
  description: '',
  timezone: guessTimezone(),
  color: 'red',
};

/** The planner's layout for each kind of section. */
export const CALENDAR_PLANNER_VIEWS = {
  list: 'day',
  week: 'week',
  month: 'month',
  approval: 'day',
  preview: 'day',
} as const satisfies Record<CalendarSectionType, (typeof PlannerConstants.PLANNER_DISPLAY_VIEWS)[number]>;

/** The flags when one of them is up, else null: the form is valid. */
const errorsOf = <Flags extends Record<string, boolean>>(flags: Flags): Flags | null =>
  Object.values(flags).some(Boolean) ? flags : null;

export const manageCalendarFormValidator = ({
  name = '',
  description = '',
}: {
  name?: string;
  description?: string;
}) =>
  errorsOf({
    fieldsRequired: !name || !description,
    nameMaxLength: name.length > CALENDAR_NAME_MAXLENGTH,
    descriptionMaxLength: description.length > CALENDAR_DESCRIPTION_MAXLENGTH,
  });

export const importEventsFormValidator =
  (mode: 'file' | 'url') =>
  ({ calendarId, url, file }: { calendarId?: string | null; url?: string | null; file?: unknown }) =>
    errorsOf({
      fieldsRequired: !calendarId || !(mode === 'file' ? file : url),
      urlPatternRequired: mode === 'url' && !CommonConstants.URL_REGEX.test(url ?? ''),
    });
