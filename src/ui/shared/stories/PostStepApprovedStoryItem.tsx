import { View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { Story } from '@/shared/records/story';
import { deepMemo } from '../deepMemo';
import { StoryAvatar, StoryHeader } from './StoryHeader';
import { EntityStoryStyles } from './storyLook';
import { TitledLine } from './TitledLine';

/** Who approved a step of an approval workflow, and which. */
export const PostStepApprovedStoryItem = deepMemo(({ value }: { value: Story }) => {
  const intl = useIntl();
  const {
    workflowName = '',
    stepName = '',
    stepNumber = 0,
    stepsCount = '',
  } = value.publishPostAprWorkStepApproved ?? {};
  return (
    <View style={EntityStoryStyles.row}>
      <StoryAvatar value={value} />
      <View style={EntityStoryStyles.content}>
        <StoryHeader value={value} />
        <TitledLine
          title={intl.formatMessage({ id: 'entityStories.workflowStepApproved.workflow.title' })}
          text={workflowName}
        />
        <TitledLine
          title={intl.formatMessage({ id: 'entityStories.workflowStepApproved.workflowStep.title' })}
          text={`${stepName} (${stepNumber + 1}/${stepsCount})`}
        />
      </View>
    </View>
  );
});
