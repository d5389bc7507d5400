import type { Story } from '@/shared/records/story';
import { TimeAgo } from '@/ui/shared/datetime/TimeAgo';
import { StoryItem } from '@/ui/shared/stories/StoryItem';
import { Sample, Samples } from '../Samples';
import { MEMBERS } from '../sampleWorkspace';

const ago = (seconds: number) => new Date(Date.now() - seconds * 1000).toISOString();

const STORIES: Partial<Story>[] = [
  { type: 'postCreated' },
  { type: 'postCreated', actor: null },
  { type: 'postRecalled' },
  { type: 'postApproved' },
  {
    type: 'postAprWorkStepApproved',
    publishPostAprWorkStepApproved: {
      workflowName: 'Spring',
      stepName: 'Legal',
      stepNumber: 0,
      stepsCount: 3,
    },
  },
  { type: 'postRejected', text: 'Please use the new logo.' },
  { type: 'postRejected', publishPostRejected: { rejectionReason: 'a wrong picture' } },
  {
    type: 'postUpdated',
    changes: [
      { label: 'Text', fieldName: 'text', previousValue: 'Hello', newValue: 'Hello all' },
      { fieldName: 'approvers', previousValue: ['u1'], newValue: ['u1', 'u3', 'gone'] },
      { label: 'Media', fieldName: 'media', previousValue: ['a'], newValue: ['b'] },
    ],
  },
  { type: 'postApprovalExpired' },
  {
    type: 'postDeliveryTypeNotification',
    publishPostDeliveryTypeNotification: { userIds: ['u2', 'gone', 'u3'] },
  },
  { type: 'postPublished' },
  { type: 'postFailed' },
  {
    type: 'postBoosted',
    postBoosted: {
      lifetimeBudget: 12345,
      currency: 'USD',
      endTime: '2030-05-01T10:00:00Z',
      adsManagerUrl: 'https://example.com/ads',
    },
  },
  { type: 'postBoosted' },
  { type: 'postBoostFailed', postBoostFailed: { failureReason: 'The budget is too small.' } },
  { type: 'commentAdded', text: 'Looks good to me.' },
];

export const ActivitySamples = () => (
  <Samples>
    <Sample title="A post's activity">
      {STORIES.map((story, index) => (
        <StoryItem
          // biome-ignore lint/suspicious/noArrayIndexKey: the samples never change
          key={index}
          users={MEMBERS}
          value={
            {
              id: `${index}`,
              actor: { id: 'a1', name: 'Ann Smith', userId: 'u1' },
              createdAt: ago(4000),
              ...story,
            } as Story
          }
        />
      ))}
    </Sample>
    <Sample row title="Ages">
      {[10, 90, 4000, 90_000, 700_000, 40_000_000].map((seconds) => (
        <TimeAgo key={seconds} date={ago(seconds)} withoutSuffix />
      ))}
    </Sample>
  </Samples>
);
