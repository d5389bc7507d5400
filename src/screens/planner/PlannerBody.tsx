import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useNavigation } from '@/core/hooks/page';
import type { PlainMessageId } from '@/i18n/messageTypes';
import { useIntl } from '@/i18n/useIntl';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { dateFormatted } from '@/shared/utils/dateTexts';
import { isPostSectionType } from '@/shared/utils/projectSectionTypes';
import { useAppSelector } from '@/store/core/hooks';
import { projectsSelectors } from '@/store/projects/projects/slice';
import { plannerViewsSelectors } from '@/store/publish/plannerViews/slice';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ActivityIndicatorPage } from '@/ui/shared/feedback/ActivityIndicator';
import { EmptyState } from '@/ui/shared/feedback/EmptyState';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { Calendar } from './calendar/Calendar';
import type { PlannerDisplayRange } from './calendar/plannerRange';
import { EngageInboxSection } from './EngageInboxSection';
import { findSpaceStack } from './findSpaceStack';
import { List } from './list/List';
import { getMobileSections } from './projectSections';

interface Props {
  onDateRangeChange: (range: PlannerDisplayRange) => void;
}

const PlannerCalendar = ({ onDateRangeChange }: Props) => {
  // Here: while the member drags the agenda, the day changes faster than the rest of the tab could be drawn.
  const [selectedDate, setSelectedDate] = useState(() => dateFormatted());
  return (
    <Calendar
      selectedDate={selectedDate}
      onDateChange={setSelectedDate}
      onDateRangeChange={onDateRangeChange}
    />
  );
};

const NothingHere = ({ reason }: { reason: PlainMessageId }) => {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.empty}>
      <EmptyState title={formatMessage({ id: reason })} />
    </View>
  );
};

const Content = ({ onDateRangeChange }: Props) => {
  const navigation = useNavigation();
  const projectId = useAppSelector(projectsSelectors.currentItemId);
  const project = useAppSelector(projectsSelectors.currentItem);
  const section = useAppSelector(projectsSelectors.currentSection);
  const viewId = useAppSelector(plannerViewsSelectors.currentItemId);
  const sectionId = section?.id;

  const openConversation = useCallback(
    (conversationId: string) => {
      if (!projectId || !sectionId) return;
      findSpaceStack(navigation)?.navigate('ConversationDetail', {
        conversationId,
        section: { projectId, sectionId },
      });
    },
    [projectId, sectionId, navigation],
  );

  if (projectId && section?.type === 'engageInbox') {
    return (
      <EngageInboxSection projectId={projectId} section={section} onOpenConversation={openConversation} />
    );
  }
  // The first list opens once the projects are there.
  if (!projectId && !viewId) return <ActivityIndicatorPage />;
  if (project && getMobileSections(project).length === 0) {
    return <NothingHere reason="publish.planner.plannerMyViews.empty" />;
  }
  // Pictures and news: without a word, they would look as if there were none.
  if (projectId && section && !isPostSectionType(section.type)) {
    return <NothingHere reason="planner.sectionOnWeb" />;
  }
  if (projectId || viewId === 'all') return <PlannerCalendar onDateRangeChange={onDateRangeChange} />;
  return <List />;
};

/** What is open in the planner: a calendar, a list of posts, or the conversations of a project. */
export const PlannerBody = deepMemo(({ onDateRangeChange }: Props) => {
  const { colors } = useTheme();
  const { left, right } = useSafeAreaInsets();
  return (
    <View
      style={[styles.fill, { backgroundColor: colors.background, paddingLeft: left, paddingRight: right }]}
    >
      <Content onDateRangeChange={onDateRangeChange} />
    </View>
  );
});

const styles = StyleSheet.create({ fill: { flex: 1 }, empty: { flex: 1, justifyContent: 'center' } });
