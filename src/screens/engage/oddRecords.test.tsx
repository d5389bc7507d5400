import { render, screen } from '@testing-library/react-native';
import { ConversationList } from '@/ui/engage/conversationList/ConversationList';
import { MessageList } from '@/ui/engage/thread/MessageList';
import { createScreenWorkspace } from '../testing/createScreenWorkspace';

jest.mock('@/ui/shared/sheet/BottomSheet');

const message = (id: string, attachments: unknown) => ({
  id,
  messageType: 'message',
  content: { text: `Words of ${id}`, attachments: attachments as [] },
});
const conversation = (id: string, participants: unknown) => ({
  id,
  summary: `Words of ${id}`,
  participants: participants as [],
});

it.each([
  [
    'message',
    <MessageList
      key="thread"
      allMessages={[message('odd', 7), message('Ann', [])]}
      profiles={[]}
      tags={[]}
      macros={[]}
    />,
  ],
  [
    'conversation',
    <ConversationList key="inbox" conversations={[conversation('odd', 7), conversation('Ann', [])]} />,
  ],
])('a %s that cannot be drawn leaves the others alone', (_what, list) => {
  jest.spyOn(console, 'error').mockReturnValue();
  render(list, { wrapper: createScreenWorkspace().wrapper });
  expect(screen.getByText('Words of Ann')).toBeTruthy();
  expect(screen.getByText(/^An error occured/)).toBeTruthy();
  jest.restoreAllMocks();
});
