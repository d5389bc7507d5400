import { View } from 'react-native';
import type { Story } from '@/shared/records/story';
import { deepMemo } from '../deepMemo';
import { Text } from '../Text';
import { StoryAvatar, StoryHeader } from './StoryHeader';
import { EntityStoryStyles } from './storyLook';

/** Who rejected a post, with the reason and the comment. */
export const PostRejectedStoryItem = deepMemo(({ value }: { value: Story }) => {
  const reason = value.publishPostRejected?.rejectionReason;
  return (
    <View style={EntityStoryStyles.row}>
      <StoryAvatar value={value} />
      <View style={EntityStoryStyles.content}>
        <StoryHeader
          value={value}
          descriptionType={reason ? 'postRejected' : 'postRejectedNoReason'}
          meta={reason}
        />
        {value.text ? <Text>{value.text}</Text> : null}
      </View>
    </View>
  );
});
