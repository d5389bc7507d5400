import { useCallback, useEffect, useMemo } from 'react';
import type { ProjectSection } from '@/shared/records/project';
import { useAppDispatch, useAppSelector } from '@/store/core/hooks';
import { projectsActions } from '@/store/projects/projects/actions';
import { projectsSelectors } from '@/store/projects/projects/slice';
import { getMobileSections } from './projectSections';

/** The sections of the open project. When the remembered one is gone, the first one opens. */
export const useProjectSections = () => {
  const dispatch = useAppDispatch();
  const project = useAppSelector(projectsSelectors.currentItem);
  const currentSectionId = useAppSelector(projectsSelectors.currentSectionId);
  const sections = useMemo(() => getMobileSections(project), [project]);
  const projectId = project?.id;

  useEffect(() => {
    if (!projectId || sections.length === 0 || sections.some(({ id }) => id === currentSectionId)) return;
    dispatch(projectsActions.setCurrentSection({ id: projectId, sectionId: sections[0].id }));
  }, [currentSectionId, dispatch, projectId, sections]);

  const changeSection = useCallback(
    (section: ProjectSection) => {
      if (projectId) dispatch(projectsActions.setCurrentSection({ id: projectId, sectionId: section.id }));
    },
    [dispatch, projectId],
  );
  return { sections, currentSectionId, changeSection };
};
