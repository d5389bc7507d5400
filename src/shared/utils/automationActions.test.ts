import { ActionConstants } from '@/shared/constants/ActionConstants';
import { actionBadgeValue, actionsOuterToInner, canShowActionBadge } from './automationActions';

it('knows which actions a saved reply may hold', () => {
  const { ACTIONS, ACTIONS_WITH_DATA, MACRO_ALLOWED_ACTIONS } = ActionConstants;
  expect([ACTIONS.length, ACTIONS_WITH_DATA.length]).toEqual([26, 22]);
  expect(ACTIONS.filter((type) => !(MACRO_ALLOWED_ACTIONS as readonly string[]).includes(type))).toEqual([
    'publicReply',
    'sentimentSet',
    'postReject',
    'postApprovalAdd',
    'iconSet',
    'postCustomFieldUpdate',
  ]);
});

const preset = (...messages: string[]) => ({ mode: 'preset', preset: { messages } });

it.each([
  ['tags: the first is named beside the badge', 'tagAdd', ['a', 'b', 'c'], true, 2, 3],
  ['one tag needs no badge', 'tagAdd', ['a'], false, 0, 1],
  ['answers are counted in full', 'privateReply', preset('a', 'b', 'c'), true, 3, 3],
  ["the assistant's answers are not counted", 'privateReply', { mode: 'ai' }, false, 0, 0],
  ['approvers', 'postApprovalAdd', { type: 'USERS', users: ['a', 'b'] }, true, 1, 2],
  ['a workflow has no count', 'postApprovalAdd', { type: 'WORKFLOW' }, false, 0, 0],
  ['a single value has none', 'conversationAssign', { id: 'a' }, false, 0, 0],
  ['a list that was expected and is missing', 'tagAdd', undefined, false, 0, 0],
])('badge: %s', (_why, type, value, isShown, further, all) => {
  expect(canShowActionBadge(type, value)).toBe(isShown);
  expect(actionBadgeValue(type, value)).toBe(further);
  expect(actionBadgeValue(type, value, true)).toBe(all);
});

it('shows each action with its own value', () => {
  expect(
    actionsOuterToInner([
      { type: 'commentHide', actionData: { commentHide: 'ignored' } },
      { type: 'tagAdd', actionData: { tagAdd: ['a'], tagRemove: ['b'] } },
      { type: 'tagRemove' },
    ]),
  ).toEqual([
    { key: 'commentHide', value: null },
    { key: 'tagAdd', value: ['a'] },
    { key: 'tagRemove', value: undefined },
  ]);
  expect(actionsOuterToInner(null)).toEqual([]);
});
