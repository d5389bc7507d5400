import { render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { CollisionType } from '@/shared/constants/EngageConstants';
import type { ConversationParticipant } from '@/shared/records/conversation';
import type { Member } from '@/shared/records/member';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';
import { CollisionDetection } from './CollisionDetection';
import { ConversationCount } from './ConversationCount';
import { ConversationUsername } from './ConversationUsername';

const show = (element: ReactElement) =>
  render(
    <TranslateMessageProvider locale="en">
      <PaperProviderWrapper dark={false}>{element}</PaperProviderWrapper>
    </TranslateMessageProvider>,
  );

it.each<[string, Partial<ConversationParticipant>[], string]>([
  ['nobody', [], 'Anonymous user'],
  ['one without a name', [{ name: '' }], 'Anonymous user'],
  ['two, the first unknown', [{}, { name: 'Ben' }], 'Anonymous user and 1 other'],
  ['three', [{ name: 'Ann' }, { name: 'Ben' }, { name: 'Cid' }], 'Ann and 2 others'],
])('a conversation with %s has a name', (_who, participants, name) => {
  show(<ConversationUsername conversation={{ participants: participants as ConversationParticipant[] }} />);
  expect(screen.getByText(name)).toBeTruthy();
});

it.each([
  [undefined, '0'],
  [999, '999'],
  [1000, '999+'],
])('%s conversations fit their badge', (count, text) => {
  show(<ConversationCount count={count} />);
  expect(screen.getByText(text)).toBeTruthy();
});

const MEMBERS = ['ann', 'ben', 'cid'].map((id) => ({ user: { id, name: id } })) as Member[];
const { View, Note, Reply } = CollisionType;

it.each<[string, [string, CollisionType][], string | null]>([
  ['one who reads', [['ann', View]], 'ann is viewing'],
  [
    'who writes before who reads',
    [
      ['ann', View],
      ['ben', Note],
    ],
    'ben is typing...',
  ],
  [
    'several who write',
    [
      ['cid', Reply],
      ['ben', Note],
    ],
    'Users are typing...',
  ],
  ['nobody of the space', [['zoe', Reply]], null],
])('a row tells of %s', (_who, collisions, text) => {
  const entities = collisions.map(([id, collisionType]) => ({ id, collisionType }));
  show(<CollisionDetection collisionEntities={entities} members={MEMBERS} />);
  if (text) expect(screen.getByText(text)).toBeTruthy();
  else expect(screen.queryByText(/./)).toBeNull();
});
