import { bindEpic, type EpicInput } from '@/store/core/bindEpic';
import type { Epic } from '@/store/core/epicMiddleware';

/** Binds all epics of a slice to the same inputs, as a host would one by one. */
export const bindAll = (epics: object, ...inputs: EpicInput<unknown>[]): Record<string, Epic> =>
  Object.fromEntries(
    Object.entries(epics).map(([name, epic]) => [name, bindEpic(epic as never, ...(inputs as never[]))]),
  );
