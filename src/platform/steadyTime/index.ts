/**
 * Milliseconds of a clock that only runs forward: for measuring how long something takes or lies back. The device's own
 * clock can be put back at any time, and a span that is measured with it then lasts until it has caught up.
 */
export const steadyTime = () => performance.now();
