import { refusal } from '@/api/testing/refusal';
import type { MediaEntity } from '@/shared/records/media';
import type { StoreAction } from '@/store/core/actions';
import type { RootState } from '@/store/core/rootState';
import { organizationsActions } from '@/store/workspace/organizations/actions';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { mediasActions } from './actions';
import { mediasReducer, mediasSelectors } from './slice';
import { startMediaSession } from './useMediaSession';

const { addMany, getById, requestStarted, upsertManyForSession } = mediasActions;

const photo = (id: string, more?: Partial<MediaEntity>): MediaEntity => ({ id, mediaType: 'photo', ...more });
const after = (...actions: StoreAction[]) =>
  actions.reduce(mediasReducer, mediasReducer(undefined, { type: '' }));

const withdraw = (mediaId: string) => {
  const start = getById({ mediaId });
  return [requestStarted({ action: start, revision: 0 }), getById.fail(refusal(404), start)];
};

it('keeps a withdrawn medium out, whatever posts still name it', () => {
  const upload = mediasActions.uploadFile({
    spaceId: 's',
    file: null,
    parentMedia: 'm',
    cancellationId: 'c',
  });
  const state = after(
    addMany([photo('m'), photo('n')]),
    requestStarted({ action: upload, revision: 0 }),
    ...withdraw('m'),
    addMany([photo('m')]),
  );
  expect(state).toMatchObject({ ids: ['n'], itemInvalidations: { m: 1 }, requests: [] });
});

it.each([
  ['an unchanged store takes them', [], { revision: 0, itemInvalidations: {} }, ['m', 'n']],
  ['another organization came', [organizationsActions.setCurrentItemId('o')], { revision: 0 }, []],
  ['one was withdrawn: none is taken', withdraw('m'), { revision: 0, itemInvalidations: {} }, []],
  [
    'the sender knows of the withdrawal',
    withdraw('m'),
    { revision: 0, itemInvalidations: { m: 1 } },
    ['m', 'n'],
  ],
])('media fetched for a composed post: %s', (_why, meanwhile, session, ids) => {
  const state = after(...meanwhile, upsertManyForSession({ entities: [photo('m'), photo('n')], ...session }));
  expect(state.ids).toEqual(ids);
});

it('belongs to one organization, whatever the space', () => {
  const first = after(addMany([photo('m')]), organizationsActions.setCurrentItemId('o'));
  expect(first).toMatchObject({ ids: [], revision: 1, organizationId: 'o' });
  const held = mediasReducer(first, addMany([photo('m')]));
  expect(mediasReducer(held, organizationsActions.setCurrentItemId('o'))).toBe(held);
  expect(mediasReducer(held, spacesActions.setCurrentItemId('s'))).toBe(held);
  expect(mediasReducer(held, spacesActions.removeAll())).toMatchObject({ ids: [], revision: 2 });
});

it('takes the answer of an announced request only, with the cover as a medium of its own', () => {
  const start = mediasActions.uploadMediaByUrl({ spaceId: 's', mediaUrl: 'u' });
  const film = photo('film', { mediaType: 'video', thumbnailMedia: photo('cover') });
  const success = mediasActions.uploadMediaByUrl.success(film, start);
  expect(after(success).ids).toEqual([]);

  const medias = after(requestStarted({ action: start, revision: 0 }), success);
  expect(medias.requests).toEqual([]);
  const root = { medias } as RootState;
  expect(medias.entities.film.thumbnailMedia).toBe('cover');
  expect(mediasSelectors.mediaById('film')(root)).toEqual(film);
  expect(mediasSelectors.mediaByIds(['gone', 'film'])(root)).toEqual([film]);
});

it('ends the work on media that were reset or withdrawn, or whose slice is gone', () => {
  const medias = after(addMany([photo('m'), photo('n')]));
  const root: { medias?: typeof medias } = { medias };
  const store = { getState: () => root as RootState, subscribe: () => () => {} };
  const { isCurrent } = startMediaSession(store, 'm');
  const isCurrentWith = (now?: typeof medias) => {
    root.medias = now;
    return isCurrent();
  };
  expect(isCurrentWith(after(addMany([photo('m')])))).toBe(true);
  expect(isCurrentWith(after(addMany([photo('n')]), ...withdraw('n')))).toBe(true);
  expect(isCurrentWith(after(addMany([photo('m')]), ...withdraw('m')))).toBe(false);
  expect(isCurrentWith(after(organizationsActions.setCurrentItemId('o')))).toBe(false);
  expect(isCurrentWith(undefined)).toBe(false);
});
