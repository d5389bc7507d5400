import { ActionConstants, type ActionType } from '@/shared/constants/ActionConstants';
import type { MacroAction, ReplyActionValue } from '@/shared/records/macro';
import { rememberPerArgument } from './rememberPerArgument';

/** How lists and forms see an action. */
export type ActionEntry = { key: string; value: unknown };

const MULTIPLE_VALUE_ACTIONS: readonly ActionType[] = [
  'watcherAdd',
  'pushNotify',
  'emailNotify',
  'externalEmailNotify',
  'tagAdd',
  'tagRemove',
  'contactTagAdd',
  'contactTagRemove',
  'postCustomFieldUpdate',
  'conversationCustomFieldUpdate',
  'contactCustomFieldUpdate',
];

const isOneOf = (types: readonly string[], type: string) => types.includes(type);

/** Keeps the answer as long as the record lives. Records are never changed in place. */
const rememberPerRecord = <Record extends object, Answer>(work: (record: Record) => Answer) => {
  const answers = new WeakMap<Record, { answer: Answer }>();
  return (record: Record): Answer => {
    let known = answers.get(record);
    if (!known) {
      known = { answer: work(record) };
      answers.set(record, known);
    }
    return known.answer;
  };
};

export const getActionIcon = rememberPerArgument((type: string) =>
  Object.hasOwn(ActionConstants.ACTION_ICONS, type)
    ? ActionConstants.ACTION_ICONS[type as ActionType]
    : undefined,
);

export const actionTypeHasData = rememberPerArgument((type: string) =>
  isOneOf(ActionConstants.ACTIONS_WITH_DATA, type),
);

export const actionHasData = rememberPerRecord(({ type }: MacroAction) => actionTypeHasData(type));

export const actionHasMultipleValues = rememberPerArgument((type: string) =>
  isOneOf(MULTIPLE_VALUE_ACTIONS, type),
);

export const actionDataValue = rememberPerRecord((action: MacroAction): unknown =>
  actionHasData(action) ? action.actionData?.[action.type] : null,
);

export const actionsOuterToInner = (actions?: readonly MacroAction[] | null): ActionEntry[] =>
  (actions ?? []).map((action) => ({ key: action.type, value: actionDataValue(action) }));

/** The parts of an action's value, and whether the first of them stands beside the badge. */
const countable = (type: string, value: unknown): { count: number; firstIsShown: boolean } => {
  if (actionHasMultipleValues(type) && Array.isArray(value)) {
    return { count: value.length, firstIsShown: true };
  }
  if (isOneOf(ActionConstants.REPLY_ACTIONS, type)) {
    const reply = value as ReplyActionValue | null | undefined;
    const messages = reply?.mode === 'preset' ? reply.preset?.messages : undefined;
    return { count: messages?.length ?? 0, firstIsShown: false };
  }
  if (type === 'postApprovalAdd') {
    const approval = value as { type?: string; users?: unknown[] } | null | undefined;
    const users = approval?.type === 'USERS' ? approval.users : undefined;
    return { count: users?.length ?? 0, firstIsShown: users !== undefined };
  }
  return { count: 0, firstIsShown: false };
};

export const canShowActionBadge = (type: string, value: unknown) => countable(type, value).count > 1;

/** The number on the badge: the further values, or all of them. */
export const actionBadgeValue = (type: string, value: unknown, countAll = false) => {
  const { count, firstIsShown } = countable(type, value);
  return firstIsShown && !countAll ? Math.max(count - 1, 0) : count;
};
