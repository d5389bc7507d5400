import { createPageIconWebIcon } from '@/shared/utils/pageIcon';
import { getPlannerMyViewIcon } from '@/shared/utils/posts/plannerViews';
import { useAppSelector } from '@/store/core/hooks';
import { projectsSelectors } from '@/store/projects/projects/slice';
import { plannerViewsSelectors } from '@/store/publish/plannerViews/slice';
import { BoardAppbarTitle } from '@/ui/publish/planner/BoardAppbarTitle';
import { CreatePostButton } from '@/ui/publish/planner/CreatePostButton';
import { usePlannerViewTitle } from '@/ui/publish/planner/usePlannerViewTitle';
import { DrawerAppbar } from '@/ui/shared/page/DrawerAppbar';
import { useCreatePost } from './useCreatePost';
import { useProjectSections } from './useProjectSections';

/** Says what the planner shows, and leads to the composer. */
export const PlannerAppbar = ({ toggleDrawer }: { toggleDrawer: () => void }) => {
  const viewId = useAppSelector(plannerViewsSelectors.currentItemId);
  const project = useAppSelector(projectsSelectors.currentItem);
  const viewTitle = usePlannerViewTitle(viewId);
  const { sections, currentSectionId, changeSection } = useProjectSections();
  const createPost = useCreatePost();
  const viewIcon = viewId && getPlannerMyViewIcon(viewId);
  return (
    <DrawerAppbar
      toggleDrawer={toggleDrawer}
      icon={project ? project.icon : viewIcon ? createPageIconWebIcon(viewIcon) : undefined}
      title={
        project ? (
          <BoardAppbarTitle
            boardTitle={project.name ?? ''}
            sections={sections}
            currentSectionId={currentSectionId}
            onSectionChange={changeSection}
          />
        ) : (
          viewTitle
        )
      }
    >
      <CreatePostButton onPress={createPost} />
    </DrawerAppbar>
  );
};
