import { useNavigation } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { dateFormatted } from '@/shared/utils/dateTexts';
import { useAppSelector } from '@/store/core/hooks';
import { projectsSelectors } from '@/store/projects/projects/slice';
import { plannerViewsSelectors } from '@/store/publish/plannerViews/slice';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ActivityIndicatorPage } from '@/ui/shared/feedback/ActivityIndicator';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { Calendar } from './calendar/Calendar';
import type { PlannerDisplayRange } from './calendar/plannerRange';
import { EngageInboxSection } from './EngageInboxSection';
import { findSpaceStack } from './findSpaceStack';
import { List } from './list/List';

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

const Content = ({ onDateRangeChange }: Props) => {
  const navigation = useNavigation();
  const projectId = useAppSelector(projectsSelectors.currentItemId);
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

const styles = StyleSheet.create({ fill: { flex: 1 } });
