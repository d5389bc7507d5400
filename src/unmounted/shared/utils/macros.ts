import type { ConversationState } from '@/shared/records/conversation';
import type { Macro, MacroAction } from '@/shared/records/macro';
import type { Visibility } from '@/shared/records/visibility';
import { createPageIconIcon } from '@/shared/utils/pageIcon';

export const getNewMacro = (
  visibility: Visibility = { visibleToAll: true, userOrGroupIds: [] },
): Omit<Macro, 'id'> => ({
  name: '',
  icon: createPageIconIcon('saved_reply'),
  body: '',
  actions: null,
  visibility,
  customNavFolderId: null,
  availableOn: null,
});

export const willMacroMoveConversationOutOfInbox = (
  actions: readonly MacroAction[] | null | undefined,
  state: ConversationState | undefined,
  staysInInbox?: boolean,
): boolean =>
  !staysInInbox &&
  (state === 'OPEN' || state === 'SNOOZED') &&
  (actions ?? []).some(({ type }) => type === 'conversationState');
