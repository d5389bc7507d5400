import type { ConversationPatch } from '@/api/engageServices';
import { trackConversationUpdate } from './trackConversation';

it.each<[string, ConversationPatch, string]>([
  [
    'a snooze is a change of state',
    { state: 'SNOOZED', snoozedUntil: '2027-01-02T09:00:00.000Z' },
    'Engage Conversation State Changed',
  ],
  ['taking an assignee away is an assignment', { assignedTo: null }, 'Engage Conversation Assigned'],
  ['ending a priority is a change of it', { isPriority: false }, 'Engage Conversation Priority Updated'],
])('%s', (_why, params, event) => {
  const track = jest.fn();
  trackConversationUpdate(track, params, 'fb_comment');
  expect(track.mock.calls.map(([name]) => name)).toEqual([event]);
});
