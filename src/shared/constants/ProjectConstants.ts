/*
 * Builds the kinds of project sections from smaller lists, each spread into the next, so that a
 * kind added to a narrow list also reaches the wider ones and the types derived from them.
 */
import { PlannerConstants } from './PlannerConstants';

/**
 * Works out to list, week, month, preview, approval.
 */
const CALENDAR_SECTION_TYPES = [
  'list',
  ...PlannerConstants.CALENDAR_DISPLAY_VIEWS,
  'preview',
  'approval',
] as const;
const POST_SECTION_TYPES = [...CALENDAR_SECTION_TYPES, 'instagramGrid'] as const;
const REPORT_SECTION_TYPES = ['reportDashboard', 'updates'] as const;
const ASSET_SECTION_TYPES = ['assets'] as const;
const ENGAGE_INBOX_SECTION_TYPES = ['engageInbox'] as const;

/** The kinds of sections that a project can have. */
export const ProjectConstants = {
  CALENDAR_SECTION_TYPES,
  POST_SECTION_TYPES,
  REPORT_SECTION_TYPES,
  ASSET_SECTION_TYPES,
  ENGAGE_INBOX_SECTION_TYPES,
  SECTION_TYPES: [
    ...POST_SECTION_TYPES,
    ...REPORT_SECTION_TYPES,
    ...ASSET_SECTION_TYPES,
    ...ENGAGE_INBOX_SECTION_TYPES,
  ],
  SECTION_NAME_MAX_LENGTH: 32,
} as const;

export type CalendarSectionType = (typeof CALENDAR_SECTION_TYPES)[number];
export type PostSectionType = (typeof POST_SECTION_TYPES)[number];
