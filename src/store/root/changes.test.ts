/*
 * Checks that a change a member makes counts as done even when the service answers it with nothing
 * useful. The table pairs a held record with a change, the call that change makes and the call
 * that reads the record; the first suite runs its seven rows against four empty answers, 28 cases
 * in all. Outcomes are found by identity, since a result carries its start action as meta. The
 * last test covers settings, which are read anew after an empty answer.
 */
import { refusal } from '@/api/testing/refusal';
import type { StoreAction } from '@/store/core/actions';
import { associatedMessagesActions } from '../engage/associatedMessages/actions';
import { contactsActions } from '../engage/contacts/actions';
import { conversationsActions } from '../engage/conversations/actions';
import { postGroupsActions } from '../publish/postGroups/actions';
import { entityTaggingsActions } from '../workspace/entityTaggings/actions';
import { organizationsActions } from '../workspace/organizations/actions';
import { spacesActions } from '../workspace/spaces/actions';
import { epicBindings } from './rootEpic';
import { createTestWorkspace } from './workspaceForTests';

/**
 * Differs from the tag "u" that the change sends, so held and wanted tags can be told apart.
 */
const TAGS = [{ id: 't' }];
const message = { id: 'a', content: { text: 'Hello' } };
/**
 * The association's channel "c" and external id "x" are the pair that the ban names.
 */
const profile = { externalId: 'x', channelAssociations: [{ id: 'l', channelId: 'c', externalId: 'x' }] };

/** [what is held, the change, what it calls, how the record is read]. All records are called "a". */
const CHANGES: Record<string, [held: StoreAction, change: () => StoreAction, call: string, read: string]> = {
  'a contact': [
    contactsActions.upsertOne({ id: 'a', name: 'Ann' }),
    () => contactsActions.updateItem({ id: 'a', updates: { name: 'Bea' } }),
    'ContactApiService.updateContact',
    'ContactApiService.fetchContact',
  ],
  'a ban': [
    contactsActions.upsertOne({ id: 'a', profiles: [profile] }),
    () => contactsActions.banUser({ contactId: 'a', channelId: 'c', externalId: 'x', isBanned: true }),
    'ContactApiService.banUser',
    'ContactApiService.fetchContact',
  ],
  'a conversation': [
    conversationsActions.upsertOne({ id: 'a', assignedTo: { id: 'u' }, lastMessage: 'm' } as never),
    () => conversationsActions.simplePatch({ id: 'a', params: { state: 'CLOSE' } }),
    'ConversationApiService.simplePatch',
    'ConversationApiService.getConversation',
  ],
  'a message': [
    associatedMessagesActions.upsertOne(message),
    () => associatedMessagesActions.updateSentiment({ id: 'a', sentiment: 'POSITIVE' }),
    'ConversationMessagesApiService.updateEnrichments',
    'ConversationMessagesApiService.fetchItem',
  ],
  'a macro': [
    associatedMessagesActions.upsertOne(message),
    () => associatedMessagesActions.executeMacroActions({ messageId: 'a', actions: [] }),
    'ConversationMessagesApiService.macroActions',
    'ConversationMessagesApiService.fetchItem',
  ],
  tags: [
    entityTaggingsActions.upsertOne({ id: 'a', taggings: TAGS as never }),
    () => entityTaggingsActions.updateItem({ id: 'a', tags: ['u'] }),
    'EntityApiService.updateTags',
    'EntityApiService.getTags',
  ],
  'a group of posts': [
    postGroupsActions.upsertOne({ id: 'a', name: 'Spring', channelCustomizations: [] } as never),
    () => postGroupsActions.approve('a'),
    'PostGroupApiService.approvePostGroup',
    'PostGroupApiService.fetchPostGroup',
  ],
};

/**
 * The order matters: organization, then space, then the given actions, so a record is held before
 * the change to it starts.
 */
const open = (...actions: StoreAction[]) => {
  const workspace = createTestWorkspace(epicBindings);
  workspace.dispatch(
    organizationsActions.setCurrentItemId('o'),
    spacesActions.setCurrentItemId('s'),
    ...actions,
  );
  return workspace;
};

describe.each(Object.entries(CHANGES))('a change of %s', (_what, [held, change, call, read]) => {
  // The inner arrays are argument lists, so undefined and null reach the test as values of `said`.
  it.each([[undefined], [''], [{}], [null]])(
    'counts as done when %j is answered, and its record is read',
    (said) => {
      // Made once and kept, because the search below compares meta with this very object; an equal
      // copy would not be found.
      const started = change();
      const { actions, answer, refuse, state } = open(held, started);
      // Taken after the change has started, so whatever the start itself altered counts as held.
      // The rows of the inbox are left out of the comparison.
      const { inboxConversations: _rows, ...before } = structuredClone(state());
      answer(call, said);
      // With the read refused, no full record comes to repair a state that the empty answer might
      // have damaged.
      refuse(read, refusal(500));
      // `find` gives the first action with this meta, so a failure sent before the success would
      // be noticed.
      expect(actions.find(({ meta }) => meta === started)?.type).toBe(`${started.type}/success`);
      // Nothing is lost of what was held.
      expect(state()).toMatchObject(before);
    },
  );
});

it('settings are read anew where nobody answers what they are now', () => {
  const started = organizationsActions.updateSettings({ id: 'o', settings: {} });
  const { actions, answer, state } = open(started);
  answer('OrganizationApiService.updateSettings', undefined);
  answer('OrganizationApiService.fetchSettings', { isFast: true });
  expect(actions.find(({ meta }) => meta === started)?.type).toBe(`${started.type}/success`);
  // An exact match: the settings are what the read brought, with nothing left over from the
  // update.
  expect(state().organizations.settings).toEqual({ isFast: true });
});
