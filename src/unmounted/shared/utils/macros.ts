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

type Lookup<Item> = Readonly<Record<string, Item | undefined>>;

/** The channels and groups to which a macro is limited; the second lookup is asked first. */
export const resolveMacroAvailableOn = <First, Second>(
  { availableOn }: Pick<Macro, 'availableOn'>,
  first: Lookup<First>,
  second: Lookup<Second>,
): (First | Second)[] | null =>
  availableOn
    ? availableOn.flatMap((id) => {
        const found = second[id] ?? first[id];
        return found === undefined ? [] : [found];
      })
    : null;

/** What is missing before a macro can be saved. */
export const manageMacroFormValidator = ({
  name,
  body,
  actions,
}: Pick<Macro, 'name' | 'body' | 'actions'>) => {
  if (!name) return { nameRequired: true };
  return body || actions?.length ? null : { bodyOrActionsRequired: true };
};
