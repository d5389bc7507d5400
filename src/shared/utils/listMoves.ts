const clamp = (position: number, last: number) => Math.max(0, Math.min(position, last));

/** A copy of the list in which one element has moved. */
export const moveItemInArray = <T>(list: readonly T[], from: number, to: number): T[] => {
  const moved = [...list];
  const taken = moved.splice(clamp(from, list.length - 1), 1);
  moved.splice(clamp(to, list.length - 1), 0, ...taken);
  return moved;
};

/** Moves an element from one list to the other; both change in place. */
export const transferArrayItem = <T>(source: T[], target: T[], from: number, to: number): void => {
  const taken = source.splice(clamp(from, source.length - 1), 1);
  target.splice(clamp(to, target.length), 0, ...taken);
};

/** Inserts an element of the source into the target, which changes in place. */
export const copyArrayItem = <T>(source: readonly T[], target: T[], from: number, to: number): void => {
  const position = clamp(from, source.length - 1);
  target.splice(clamp(to, target.length), 0, ...source.slice(position, position + 1));
};
