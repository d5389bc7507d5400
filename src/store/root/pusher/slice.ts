import { bindEpic, realtime } from '@/store/core/bindEpic';
import type { EpicBindings } from '../../core/epicMiddleware';
import { pusherEpics } from './epics';

export const pusherEpicBindings = {
  selectActiveSpace: bindEpic(pusherEpics.selectActiveSpace),
  subscribeSpace: bindEpic(pusherEpics.subscribeSpace, realtime),
  unsubscribeSpace: bindEpic(pusherEpics.unsubscribeSpace, realtime),
  triggerEvent: bindEpic(pusherEpics.triggerEvent, realtime),
} satisfies EpicBindings;
