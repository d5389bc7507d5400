import type { Member } from '@/shared/records/member';
import type { Story } from '@/shared/records/story';
import { deepMemo } from '../deepMemo';
import { StoryHeader } from './StoryHeader';
import { getMemberNames } from './storyValues';

/** Something that happened by itself. */
export const InlineItem = deepMemo(({ value, users = [] }: { value: Story; users?: readonly Member[] }) => {
  const notified = value.publishPostDeliveryTypeNotification?.userIds ?? [];
  return <StoryHeader value={value} meta={getMemberNames(notified, users).join(', ')} isImpersonal />;
});
