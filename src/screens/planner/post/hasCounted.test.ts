import type { PostDecision } from '@/shared/records/postDecision';
import type { PublishPost } from '@/shared/records/publishPost';
import type { Story } from '@/shared/records/story';
import { hasCounted } from './hasCounted';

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

const REJECTION = { id: 'p', rejectionReason: 'Tone', text: 'Too loud \n' };

it.each<[PostDecision, PublishPost, PublishPost | undefined, Story[], boolean]>([
  ['approve', post('APPROVAL'), post('APPROVAL'), [], false],
  ['approve', post('APPROVAL'), post('APPROVAL', 1), [], true],
  ['approve', post('APPROVAL'), post('APPROVAL', 0, ['ann']), [], true],
  ['approve', post('APPROVAL'), post('APPROVAL', 0, ['me']), [], false],
  // Asked as one of a group, which is asked no more.
  ['approve', post('APPROVAL', 0, ['crew', 'ann']), post('APPROVAL', 0, ['ann']), [], true],
  ['approve', post('APPROVAL'), post('REJECTED'), [], false],
  ['approve', post('APPROVAL'), post('FAILED'), [], true],
  ['approve', post('APPROVAL'), undefined, [], false],
  ['reject', post('APPROVAL'), post('REJECTED'), [rejection('Too loud')], true],
  ['reject', post('APPROVAL'), post('REJECTED'), [rejection('Too long')], false],
  ['sendNow', post('FAILED'), post('QUEUED'), [], true],
  ['sendNow', post('SCHEDULED'), post('FAILED'), [], true],
  ['sendNow', post('FAILED'), post('FAILED'), [], false],
  ['sendNow', post('SENT_VIA_NOTIFICATION'), post('SENT_VIA_NOTIFICATION'), [], false],
  ['delete', post('SCHEDULED'), undefined, [], true],
  // Gone from its network, and still here for whoever may delete it.
  ['delete', post('SENT'), { ...post('SENT'), isDeleted: true, permission: { canDelete: true } }, [], false],
])(
  'without an answer, %s of a post has counted only when the post shows it',
  (name, seen, now, thread, isTrue) => {
    expect(hasCounted({ name, payload: REJECTION, seen, own: ['me', 'crew'] }, now, thread)).toBe(isTrue);
  },
);
