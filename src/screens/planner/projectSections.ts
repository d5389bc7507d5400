import type { Project, ProjectSection } from '@/shared/records/project';
import { orderByWeight } from '@/shared/utils/orderByWeight';

/** Reports are read on larger screens. */
export const isMobileSection = ({ type }: Pick<ProjectSection, 'type'>) => type !== 'reportDashboard';

/** The sections of a project that the app shows, in their order. */
export const getMobileSections = (project: Project | undefined): ProjectSection[] =>
  orderByWeight((project?.sections ?? []).filter(isMobileSection));
