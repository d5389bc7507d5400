import { renderHook } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { legacy_createStore } from 'redux';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import type { PublishPost } from '@/shared/records/publishPost';
import type { Story } from '@/shared/records/story';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';
import type { useDecision } from './useDecision';
import { usePostDecisions } from './usePostDecisions';

type Outcome = Parameters<ReturnType<typeof useDecision>['decide']>[3];

const mockDecide = jest.fn();
jest.mock('./useDecision', () => ({ useDecision: () => ({ decide: mockDecide }) }));
jest.mock('@react-navigation/native', () => ({ useNavigation: () => ({}) }));

const post = (state: PublishPost['state'], step = 0, approvers = ['me', 'ann']): PublishPost => ({
  id: 'p',
  type: 'post',
  state,
  permission: { canApprove: true },
  approval: {
    type: 'WORKFLOW',
    approvers: approvers.map((id) => ({ id })),
    workflow: { currentStep: { stepNumber: step } },
  } as PublishPost['approval'],
});
const rejection = (text: string): Story => ({
  id: 's',
  type: 'postRejected',
  text,
  publishPostRejected: { rejectionReason: 'Tone' },
});

const me = { user: { id: 'me' }, organizationId: 'o', userGroups: ['crew'] };
const STATE = { user: { user: me.user }, members: { entities: { me: { id: 'me', member: me } } } };

const decisions = {
  approve: ({ approvePost }: ReturnType<typeof usePostDecisions>) => approvePost(),
  reject: ({ rejectPost }: ReturnType<typeof usePostDecisions>) =>
    rejectPost({ rejectionReason: 'Tone', text: 'Too loud \n' }),
  sendNow: ({ sendNow }: ReturnType<typeof usePostDecisions>) => sendNow(),
};

it.each<[keyof typeof decisions, PublishPost, PublishPost | undefined, Story[], boolean]>([
  ['approve', post('APPROVAL'), post('APPROVAL'), [], false],
  ['approve', post('APPROVAL'), post('APPROVAL', 1), [], true],
  ['approve', post('APPROVAL'), post('APPROVAL', 0, ['ann']), [], true],
  ['approve', post('APPROVAL'), post('APPROVAL', 0, ['me']), [], false],
  // Asked as one of a group, which is asked no more.
  ['approve', post('APPROVAL', 0, ['crew', 'ann']), post('APPROVAL', 0, ['ann']), [], true],
  ['approve', post('APPROVAL'), post('REJECTED'), [], false],
  ['approve', post('APPROVAL'), undefined, [], false],
  ['reject', post('APPROVAL'), post('REJECTED'), [rejection('Too loud')], true],
  ['reject', post('APPROVAL'), post('REJECTED'), [rejection('Too long')], false],
  ['sendNow', post('FAILED'), post('QUEUED'), [], true],
  ['sendNow', post('SENT_VIA_NOTIFICATION'), post('SENT_VIA_NOTIFICATION'), [], false],
])(
  'without an answer, %s of a post has counted only when the post shows it',
  (name, seen, now, thread, hasCounted) => {
    const { result } = renderHook(() => usePostDecisions(seen, []), {
      wrapper: ({ children }) => (
        <Provider store={legacy_createStore(() => STATE as never)}>
          <TranslateMessageProvider locale="en">
            <PaperProviderWrapper dark={false}>{children}</PaperProviderWrapper>
          </TranslateMessageProvider>
        </Provider>
      ),
    });
    decisions[name](result.current);
    const outcome: Outcome = mockDecide.mock.lastCall[3];
    expect(outcome.hasCounted(now, thread)).toBe(hasCounted);
  },
);
