/** A computer goes on in its lock. */
export const stayAwake = () => () => {};
