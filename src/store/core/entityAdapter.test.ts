import { entityActionsBuilder } from './actions';
import { createEntityAdapter, createEntityLister, type EntityState, entitiesOf } from './entityAdapter';
import { createPicker } from './memoSelector';
import { createEntityReducer } from './reducers';

interface Post {
  id: string;
  text?: string;
  likes?: number;
}

const adapter = createEntityAdapter<Post>();
const actions = entityActionsBuilder('@posts')<Post>();
const { selectAll } = adapter.getSelectors();
const reducer = createEntityReducer<Post, EntityState<Post>>(adapter.getInitialState(), adapter, actions);
const a = { id: 'a', text: 'old', likes: 1 };
const b = { id: 'b', text: 'b' };
const state: EntityState<Post> = adapter.addMany(
  [a, b],
  adapter.getInitialState({ currentItemId: 'a', loading: false, loaded: true }),
);
const newA = { id: 'a', text: 'new' };
const lastA = { id: 'a', text: 'last' };

it.each([
  ['addOne keeps the stored record', actions.addOne(newA), [a, b]],
  ['setOne replaces it whole, in its place', actions.setOne(newA), [newA, b]],
  ['upsertOne merges field by field', actions.upsertOne(newA), [{ ...a, text: 'new' }, b]],
  ['of two records with one id, setAll keeps the first', actions.setAll([newA, lastA]), [newA]],
  ['of two records with one id, setMany keeps the last', actions.setMany([newA, lastA]), [lastA, b]],
  [
    'updateMany applies all updates of one id, the later fields winning',
    actions.updateMany([
      { id: 'a', changes: { text: 'new', likes: 2 } },
      { id: 'a', changes: { text: 'last' } },
    ]),
    [{ id: 'a', text: 'last', likes: 2 }, b],
  ],
  [
    'a record that gets another id moves with it',
    actions.updateOne({ id: 'a', changes: { id: 'c' } }),
    [{ ...a, id: 'c' }, b],
  ],
  ['removeMany takes a test', actions.removeMany(({ likes }) => likes === 1), [b]],
  ['removeMany ignores unknown ids', actions.removeMany(['x', 'b']), [a]],
  ['removeAll empties the list', actions.removeAll(), []],
])('%s', (_what, action, expected) => {
  const next = reducer(state, action);
  expect(selectAll(next)).toEqual(expected);
  expect(Object.keys(next.entities)).toHaveLength(next.ids.length);
  expect(next).toMatchObject({ currentItemId: 'a', loading: false, loaded: true });
});

it.each([
  actions.addOne(newA),
  actions.upsertOne({ id: 'b', text: 'b' }),
  actions.updateOne({ id: 'x', changes: { text: 'new' } }),
  actions.removeOne('x'),
  actions.removeMany(() => false),
  { type: '@others/removeAll' },
])('gives back the very same state when $type finds nothing to do', (action) => {
  expect(reducer(state, action)).toBe(state);
});

it('takes outside text as a key, whatever it says', () => {
  const odd = ['__proto__', 'constructor'].map((id) => ({ id, text: id }));
  const next = adapter.upsertMany(odd, adapter.upsertMany(odd, state));
  expect(selectAll(next)).toEqual([a, b, ...odd]);
  expect(selectAll(adapter.removeOne('__proto__', next))).toEqual([a, b, odd[1]]);
});

it('keeps the order of a comparer', () => {
  const sorted = createEntityAdapter<Post>({
    sortComparer: (one, other) => (one.likes ?? 0) - (other.likes ?? 0),
  });
  const posts = [3, 1, 2].map((likes) => ({ id: `p${likes}`, likes }));
  const before = sorted.addMany(posts, sorted.getInitialState());
  expect(before.ids).toEqual(['p1', 'p2', 'p3']);
  expect(sorted.updateOne({ id: 'p1', changes: { likes: 9 } }, before).ids).toEqual(['p2', 'p3', 'p1']);
});

it('lists and picks the same after any changes, however few records it looks at', () => {
  const list = createEntityLister<Post>();
  const isLiked = ({ likes }: Post) => !!likes;
  const pick = createPicker((post: Post) => (isLiked(post) ? post : undefined));
  let seed = 7;
  const random = (below: number) => {
    seed = (seed * 48_271) % 2_147_483_647;
    return seed % below;
  };
  let changing = state;
  for (let step = 0; step < 500; step++) {
    const id = `${random(9)}`;
    const action = [
      actions.upsertOne({ id, likes: random(3) }),
      actions.updateOne({ id, changes: { likes: random(3) } }),
      actions.updateOne({ id, changes: { id: `${random(9)}` } }),
      actions.setMany([{ id, likes: random(3) }, a]),
      actions.removeOne(id),
    ][random(step % 50 === 0 ? 5 : 2)]!;
    changing = reducer(changing, action);
    // Now and then nobody reads in between.
    if (random(4) === 0) continue;
    const listed = list(changing.ids, changing.entities);
    expect(listed).toEqual(entitiesOf(changing.entities, changing.ids));
    expect(pick(listed)).toEqual(listed.filter(isLiked));
  }
});
