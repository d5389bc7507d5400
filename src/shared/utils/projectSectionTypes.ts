import { type PostSectionType, ProjectConstants } from '@/shared/constants/ProjectConstants';

const isOneOf = (types: readonly string[], type: string | undefined) =>
  type !== undefined && types.includes(type);

export const isCalendarSection = (section: { type: string } | null | undefined): boolean =>
  isOneOf(ProjectConstants.CALENDAR_SECTION_TYPES, section?.type);

/** Whether a section shows posts. */
export const isPostSectionType = (type: string | undefined): type is PostSectionType =>
  isOneOf(ProjectConstants.POST_SECTION_TYPES, type);
