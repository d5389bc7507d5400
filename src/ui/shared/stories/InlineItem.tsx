import type { Member } from '@/shared/records/member';
import type { Story } from '@/shared/records/story';
import { getNotificationStoryNotifiedMembers } from '@/shared/utils/posts/postStories';
import { deepMemo } from '../deepMemo';
import { StoryHeader } from './StoryHeader';

/** Something that happened by itself. */
export const InlineItem = deepMemo(({ value, users = [] }: { value: Story; users?: readonly Member[] }) => {
  const notified = getNotificationStoryNotifiedMembers(value, users);
  return <StoryHeader value={value} meta={notified.join(', ')} isImpersonal />;
});
