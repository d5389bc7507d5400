import type { EpicBindings } from '../../core/epicMiddleware';
import { pusherEpics } from './epics';

export const pusherEpicBindings = {
  selectActiveSpace: (action$) => pusherEpics.selectActiveSpace(action$),
  subscribeSpace: (action$, _state$, { pusher }) => pusherEpics.subscribeSpace(action$, pusher),
  unsubscribeSpace: (action$, _state$, { pusher }) => pusherEpics.unsubscribeSpace(action$, pusher),
  triggerEvent: (action$, _state$, { pusher }) => pusherEpics.triggerEvent(action$, pusher),
} satisfies EpicBindings;
