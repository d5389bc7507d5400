import { View } from 'react-native';
import type { Story } from '@/shared/records/story';
import { deepMemo } from '../deepMemo';
import { StoryAvatar, StoryHeader } from './StoryHeader';
import { EntityStoryStyles } from './storyLook';

/** A step in the life of a post or an asset, with who took it. */
export const BlockItem = deepMemo(({ value }: { value: Story }) => (
  <View style={[EntityStoryStyles.row, { alignItems: 'center' }]}>
    <StoryAvatar value={value} />
    <StoryHeader value={value} />
  </View>
));
