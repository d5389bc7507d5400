import { useCallback } from 'react';
import type { Store } from 'redux';
import { filter, map, Observable, startWith, take } from 'rxjs';
import type { EntityId } from '@/store/core/actions';
import { useAppSelector, useAppStore } from '@/store/core/hooks';
import { invalidationsOf } from './mediasUtils';

export interface MediaSession {
  /** Whether the media that the session began with are still the ones the store keeps. */
  isCurrent: () => boolean;
  /** Emits once, as soon as the session is no longer current. */
  ended$: Observable<void>;
}

const storeChanges = (store: Pick<Store, 'subscribe'>) =>
  new Observable<void>((subscriber) => store.subscribe(() => subscriber.next()));

/** Makes sessions for work on media that must not end up with a record that was replaced meanwhile. */
export const useMediaSession = () => {
  const store = useAppStore();
  const revision = useAppSelector(({ medias }) => medias.revision ?? 0);
  const itemInvalidations = useAppSelector(({ medias }) => medias.itemInvalidations);

  return useCallback(
    (ids: EntityId | EntityId[] = []): MediaSession => {
      const started = [ids].flat().map((id) => ({ id, count: invalidationsOf(itemInvalidations, id) }));
      const isCurrent = () => {
        const { medias } = store.getState();
        return (
          (medias.revision ?? 0) === revision &&
          started.every(({ id, count }) => invalidationsOf(medias.itemInvalidations, id) === count)
        );
      };
      const ended$ = storeChanges(store).pipe(
        startWith(undefined),
        filter(() => !isCurrent()),
        take(1),
        map(() => undefined),
      );
      return { isCurrent, ended$ };
    },
    [itemInvalidations, revision, store],
  );
};
