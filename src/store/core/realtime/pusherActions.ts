import { createActionFactory } from '../actions';

/** Handled by epics only; no slice keeps anything of them. */
export const pusherActions = {
  subscribeSpace: createActionFactory('@pusher/subscribeSpace')<string | undefined>(),
  unsubscribeSpace: createActionFactory('@pusher/unsubscribeSpace')<string | undefined>(),
  /** Sends an event of the app to the others in a channel; `data` is the JSON text of its payload. */
  triggerEvent: createActionFactory('@pusher/triggerEvent')<{
    eventName: string;
    data: string;
    channelName: string;
  }>(),
};
