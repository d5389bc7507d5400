import { defer, of, Subject, timer } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import { KeptRecord } from '@/core/drafts/KeptRecord';
import { LONGEST_DELIVERY_MS } from '@/platform/absence/patience';
import type { PostDecision } from '@/shared/records/postDecision';
import type { PublishPost } from '@/shared/records/publishPost';
import { Decision, type DecisionSteps, PostChangedError } from './Decision';

const failure = (httpStatusCode?: number) => Object.assign(new ApiError(new Error()), { httpStatusCode });
const CUT = failure();
const SLOW_MS = 20_000;

const stepOf = ({ approval }: PublishPost) => approval?.workflow?.currentStep?.stepNumber;

/** A post that waits for one approval after the other, as the service holds it and as the app has read it. */
const createPost = () => {
  const post = { step: 0, text: 'Tea', isReachable: true, isSlow: false, isGone: false };
  const answers: Subject<unknown>[] = [];
  const onDone = jest.fn();
  const onFail = jest.fn();
  const onLeft = jest.fn();
  const decision = new Decision();
  const note: DecisionSteps['note'] = new KeptRecord('p/decision');
  const read = (): PublishPost => ({
    id: 'p',
    type: 'post',
    isDeleted: post.isGone,
    content: { text: post.text },
    approval: { type: 'WORKFLOW', workflow: { id: 'w', currentStep: { stepNumber: post.step } } },
  });
  let held = read();
  const update = () => {
    held = read();
  };
  const decide = (name: PostDecision) => {
    decision.take({
      taken: { name, payload: 'p', seen: held, own: [] },
      note,
      now: () => held,
      send: () =>
        defer(() => {
          const answer$ = new Subject<unknown>();
          answers.push(answer$);
          return answer$;
        }),
      look: () =>
        defer(() => {
          if (!post.isReachable) throw CUT;
          update();
          return post.isSlow ? timer(SLOW_MS) : of(true);
        }),
      hasCounted: ({ seen }) => stepOf(held) !== stepOf(seen),
      onDone,
      onEnd: () => {},
      onLeft,
      onFail,
    });
    return answers.at(-1);
  };
  const [approve, deletePost] = [() => decide('approve'), () => decide('delete')];
  return { post, update, answers, decision, approve, deletePost, onDone, onFail, onLeft };
};

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

describe('a decision', () => {
  it('is sent once while it runs, and again after a refusal', () => {
    const { answers, decision, approve, onDone, onFail } = createPost();
    approve();
    approve();
    expect([answers.length, decision.running]).toEqual([1, 'approve']);
    answers[0].error(failure(403));
    expect(onFail).toHaveBeenCalledTimes(1);
    approve();
    answers[1].next('approved');
    answers[1].complete();
    expect([answers.length, decision.running]).toEqual([2, undefined]);
    expect(onDone).toHaveBeenCalledTimes(1);
  });

  it.each([
    ['has counted all the same', CUT, true, 'done', 1],
    ['has counted, although the service lost patience', failure(408), true, 'done', 1],
    ['has not counted', CUT, false, 'failed', 2],
  ])('whose answer is cut off: it %s', (_what, error, hasCounted, outcome, sent) => {
    const { post, answers, approve, onDone, onFail } = createPost();
    approve();
    post.step = Number(hasCounted);
    answers[0].error(error);
    expect([onDone.mock.calls.length, onFail.mock.calls.length]).toEqual(
      outcome === 'done' ? [1, 0] : [0, 1],
    );
    if (!hasCounted) approve();
    expect(answers).toHaveLength(sent);
  });

  it('that nobody answers ends with a word, and is not sent again before the post was looked at', () => {
    const { post, answers, decision, approve, onDone, onFail } = createPost();
    approve();
    post.step = 1;
    post.isReachable = false;
    jest.advanceTimersByTime(LONGEST_DELIVERY_MS);
    expect([decision.running, onFail.mock.calls.length]).toEqual([undefined, 1]);

    approve();
    expect([answers.length, onFail.mock.calls.length]).toEqual([1, 2]);
    post.isReachable = true;
    approve();
    expect([answers.length, onDone.mock.calls.length]).toEqual([1, 1]);
  });

  it('counts for the post that the member has seen, and for no other', () => {
    const { post, answers, approve, onFail } = createPost();
    post.text = 'Coffee';
    approve();
    expect(answers).toHaveLength(0);
    expect(onFail).toHaveBeenCalledWith(expect.any(PostChangedError));
    approve();
    expect(answers).toHaveLength(1);
  });

  it('to delete a post that a colleague has deleted meanwhile is done', () => {
    const { answers, post, deletePost, onDone, onFail } = createPost();
    post.isGone = true;
    deletePost();
    expect([answers.length, onDone.mock.calls.length, onFail.mock.calls.length]).toEqual([0, 1, 0]);
  });

  it('without any answer, as after a sign-out, is neither done nor failed', () => {
    const { answers, approve, onDone, onFail, onLeft } = createPost();
    approve();
    answers[0].complete();
    expect([onDone, onFail, onLeft].map(({ mock }) => mock.calls.length)).toEqual([0, 0, 1]);
  });

  it('about a second step is no repetition of the first, whose answer was lost', () => {
    const { post, update, answers, approve } = createPost();
    approve();
    post.step = 1;
    post.isReachable = false;
    answers[0].error(CUT);
    post.isReachable = true;
    update();
    approve();
    expect(answers).toHaveLength(2);
  });

  it('has ended for good once the next one may be taken', () => {
    const { post, answers, decision, approve, onDone, onFail } = createPost();
    post.isSlow = true;
    approve();
    jest.advanceTimersByTime(LONGEST_DELIVERY_MS);
    expect([decision.running, onFail.mock.calls.length]).toEqual([undefined, 1]);
    approve();
    jest.advanceTimersByTime(SLOW_MS);
    answers[0].next('approved');
    expect([answers.length, onDone.mock.calls.length]).toEqual([2, 0]);
  });
});
