import { Subject } from 'rxjs';

/** Whether the member is away from the app, for whoever also works where none runs: there nobody ever leaves. */
export const presence = { isAway: () => false, returned$: new Subject<void>() };
