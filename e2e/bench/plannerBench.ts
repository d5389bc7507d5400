import type { StoredPublishPost } from '../../src/shared/records/publishPost';
import { mediasActions } from '../../src/store/publish/medias/actions';
import { plannerPostsActions } from '../../src/store/publish/plannerPosts/actions';
import { plannerPostsSelectors } from '../../src/store/publish/plannerPosts/slice';
import { combineSlices } from '../../src/store/root/rootReducer';
import { median } from './median';
import type { Row } from './row';

const POSTS = 3_000;
const DAYS = 30;
const RUNS = 30;

const toPost = (run: number, i: number): StoredPublishPost => ({
  id: `post_${run}_${i}`,
  type: 'post',
  state: 'SCHEDULED',
  scheduler: {
    type: 'SCHEDULED',
    deliveryAt: new Date(2026, 5, 1 + (i % DAYS), i % 24, i % 60).toISOString(),
  },
  content: { text: `Post ${i}`, medias: [`media_${i}`, `media_${(i + 1) % POSTS}`] },
  permission: { canApprove: true, canEdit: true },
});

/** Milliseconds for reading a busy month of the planner: by day, each post with its media. */
export const measurePlanner = (row: Row) => {
  const reduce = combineSlices();
  const medias = Array.from({ length: POSTS }, (_, i) => ({ id: `media_${i}`, mediaType: 'photo' as const }));
  const start = [{ type: '@bench/start' }, mediasActions.addMany(medias)].reduce(
    (state, action) => reduce(state, action as never),
    undefined as ReturnType<typeof reduce> | undefined,
  ) as ReturnType<typeof reduce>;

  const whole: number[] = [];
  const oneChanged: number[] = [];
  for (let run = 0; run < RUNS; run += 1) {
    const posts = Array.from({ length: POSTS }, (_, i) => toPost(run, i));
    const state = reduce(start, plannerPostsActions.setAll(posts));
    const begun = performance.now();
    const days = plannerPostsSelectors.groupByDate(state);
    whole.push(performance.now() - begun);

    const changed = reduce(
      state,
      plannerPostsActions.updateOne({ id: posts[0].id, changes: { name: 'new' } }),
    );
    const begunAgain = performance.now();
    const after = plannerPostsSelectors.groupByDate(changed);
    oneChanged.push(performance.now() - begunAgain);

    const renewed = Object.keys(days).filter((day) => days[day] !== after[day]).length;
    if (Object.keys(days).length !== DAYS || renewed !== 1) {
      throw new Error(`${renewed} of ${Object.keys(days).length} days were computed anew`);
    }
  }
  row(
    `planner: ${POSTS} posts by day, with their media`,
    `${median(whole).toFixed(1)} ms`,
    'goal: under 10 ms',
  );
  row(
    'planner: one of them changed',
    `${median(oneChanged).toFixed(1)} ms`,
    `1 of ${DAYS} days computed anew`,
  );
};
