/**
 * Runs tasks one after another, in the order in which their places were taken: a task may be known only later,
 * and what a task itself asks for comes after it.
 */
export const createQueue = (onError: (error: unknown) => void) => {
  const places: { task?: () => void }[] = [];
  let isRunning = false;
  const runReady = () => {
    if (isRunning) return;
    isRunning = true;
    while (places[0]?.task) {
      try {
        places.shift()?.task?.();
      } catch (error) {
        onError(error);
      }
    }
    isRunning = false;
  };

  const takePlace = () => {
    const place: { task?: () => void } = {};
    places.push(place);
    return (task: () => void) => {
      place.task = task;
      runReady();
    };
  };

  /** Does the work now, and then tells its result; of works inside each other the outer one is told first. */
  const inOrder = <R>(work: () => R, tell: (result: R) => void): R => {
    const deliver = takePlace();
    let result: R;
    try {
      result = work();
    } catch (error) {
      deliver(() => {});
      throw error;
    }
    deliver(() => tell(result));
    return result;
  };

  return { takePlace, inOrder };
};
