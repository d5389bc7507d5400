import { act, render, screen } from '@testing-library/react-native';
import type { ComponentType, ReactNode } from 'react';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import type { Member } from '@/shared/records/member';
import type { Story } from '@/shared/records/story';
import { TimeAgo } from '../datetime/TimeAgo';
import { PaperProviderWrapper } from '../theme/PaperProviderWrapper';
import { BlockItem } from './BlockItem';
import { InlineItem } from './InlineItem';
import { MiniItem } from './MiniItem';
import { PostBoostStoryItem } from './PostBoostStoryItem';
import { PostRejectedStoryItem } from './PostRejectedStoryItem';
import { PostStepApprovedStoryItem } from './PostStepApprovedStoryItem';

const NOW = Date.parse('2025-05-01T12:00:00Z');
const ago = (seconds: number) => new Date(NOW - seconds * 1000).toISOString();

beforeEach(() => jest.useFakeTimers({ now: NOW }));
afterEach(() => jest.useRealTimers());

const show = (element: ReactNode) =>
  render(
    <TranslateMessageProvider locale="en">
      <PaperProviderWrapper dark={false}>{element}</PaperProviderWrapper>
    </TranslateMessageProvider>,
  );

const story = (fields: Partial<Story>): Story =>
  ({
    id: 's',
    type: 'postCreated',
    actor: { id: 'a', name: 'Ann' },
    createdAt: ago(3600),
    ...fields,
  }) as Story;
const users = [{ user: { id: 'u1', name: 'Bob' } }, { user: { id: 'u2', name: 'Cy' } }] as Member[];
const step = { workflowName: 'Spring', stepName: 'Legal', stepsCount: 3 };

it.each<[string, Partial<Story>, ComponentType<{ value: Story; users?: readonly Member[] }>, RegExp]>([
  ['a deed of nobody', { actor: null }, BlockItem, /^Tallowmere System created this post\. 1h$/],
  ['a recalled post', { type: 'postRecalled' }, BlockItem, /^Ann recalled this post\. 1h$/],
  ['a rejection', { type: 'postRejected' }, PostRejectedStoryItem, /^Ann rejected this post\. 1h$/],
  [
    'its reason',
    { type: 'postRejected', publishPostRejected: { rejectionReason: 'spelling' } },
    PostRejectedStoryItem,
    /^Ann rejected this post for spelling\. 1h$/,
  ],
  [
    'a step without a number as the first',
    { type: 'postAprWorkStepApproved', publishPostAprWorkStepApproved: step },
    PostStepApprovedStoryItem,
    /^Step: Legal \(1\/3\)$/,
  ],
  [
    'reminders to those who are still there',
    {
      type: 'postDeliveryTypeNotification',
      publishPostDeliveryTypeNotification: { userIds: ['u2', 'gone', 'u1'] },
    },
    InlineItem,
    /^Publish reminders sent to Cy, Bob\. 1h$/,
  ],
  [
    'approvers by their names',
    { type: 'postUpdated', changes: [{ fieldName: 'approvers', newValue: ['u2', 'u1'] }] },
    MiniItem,
    /^Cy, Bob$/,
  ],
  [
    'a budget',
    { type: 'postBoosted', postBoosted: { lifetimeBudget: 12345, currency: 'USD' } },
    PostBoostStoryItem,
    /^Total Budget \$123\.45$/,
  ],
  [
    'no budget in an unknown currency',
    { type: 'postBoosted', postBoosted: { lifetimeBudget: 5, currency: '?', endTime: 'soon' } },
    PostBoostStoryItem,
    /^Total Budget ?$/,
  ],
])('an activity feed tells of %s', (_why, fields, Item, text) => {
  show(<Item value={story(fields)} users={users} />);
  expect(screen.getAllByText(text).length).toBeGreaterThan(0);
});

it('an age wakes up only when its text can change', () => {
  show(<TimeAgo date={ago(10)} withoutSuffix />);
  expect(screen.getByText('10s')).toBeTruthy();
  act(() => jest.advanceTimersByTime(49_999));
  expect(screen.getByText('10s')).toBeTruthy();
  act(() => jest.advanceTimersByTime(1));
  expect(screen.getByText('1m')).toBeTruthy();
  act(() => jest.advanceTimersByTime(60_000));
  expect(screen.getByText('2m')).toBeTruthy();
  expect(jest.getTimerCount()).toBe(1);
  screen.unmount();
  expect(jest.getTimerCount()).toBe(0);
});
