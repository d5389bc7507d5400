import { useCallback } from 'react';
import type { Store } from 'redux';
import { filter, map, Observable, startWith, take } from 'rxjs';
import type { EntityId } from '@/store/core/actions';
import { useAppSelector, useAppStore } from '@/store/core/hooks';
import type { RootState } from '@/store/core/rootState';
import { invalidationsOf } from './mediasUtils';
import type { MediasState } from './reducer';

export interface MediaSession {
  /** Whether the media that the session began with are still the ones the store keeps. */
  isCurrent: () => boolean;
  /** Emits once, as soon as the session is no longer current. */
  ended$: Observable<void>;
}

const storeChanges = (store: Pick<Store, 'subscribe'>) =>
  new Observable<void>((subscriber) => store.subscribe(() => subscriber.next()));

type Seen = Partial<Pick<MediasState, 'revision' | 'itemInvalidations'>>;

/** Nothing in a store that does not mount the slice. */
const mediasOf = ({ medias }: Partial<RootState>): MediasState | undefined => medias;

/** A session for work that outlives the screen which began it. */
export const startMediaSession = (
  store: Pick<Store<RootState>, 'getState' | 'subscribe'>,
  ids: EntityId | EntityId[] = [],
  { revision = 0, itemInvalidations }: Seen = mediasOf(store.getState()) ?? {},
): MediaSession => {
  const isMounted = !!mediasOf(store.getState());
  const started = [ids].flat().map((id) => ({ id, count: invalidationsOf(itemInvalidations, id) }));
  const isCurrent = () => {
    const medias = mediasOf(store.getState());
    return (
      !!medias === isMounted &&
      (medias?.revision ?? 0) === revision &&
      started.every(({ id, count }) => invalidationsOf(medias?.itemInvalidations, id) === count)
    );
  };
  const ended$ = storeChanges(store).pipe(
    startWith(undefined),
    filter(() => !isCurrent()),
    take(1),
    map(() => undefined),
  );
  return { isCurrent, ended$ };
};

/** Makes sessions for work on media that must not end up with a record that was replaced meanwhile. */
export const useMediaSession = () => {
  const store = useAppStore();
  const revision = useAppSelector((state) => mediasOf(state)?.revision);
  const itemInvalidations = useAppSelector((state) => mediasOf(state)?.itemInvalidations);
  return useCallback(
    (ids?: EntityId | EntityId[]) => startMediaSession(store, ids, { revision, itemInvalidations }),
    [itemInvalidations, revision, store],
  );
};
