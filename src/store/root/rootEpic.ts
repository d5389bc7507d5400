import { combineEpics, type EpicBindings } from '../core/epicMiddleware';
import type { RootState } from '../core/rootState';
import { arrivalsEpicBindings } from './arrivals';
import { pusherEpicBindings } from './pusher/slice';
import { slices } from './slices';

/** What runs beside the store. */
export const epicBindings: Record<string, EpicBindings> = {
  pusher: pusherEpicBindings,
  arrivals: arrivalsEpicBindings,
  ...Object.fromEntries(
    Object.entries(slices).flatMap(([name, slice]) => ('epics' in slice ? [[name, slice.epics]] : [])),
  ),
};

export const createEpics = () => combineEpics<RootState>(epicBindings);
