import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

let count = 0;

/** Keeps the screen from locking itself, until the answer is called: a phone in its lock sends no more than it has to. */
export const stayAwake = () => {
  const tag = `awake-${++count}`;
  // Android refuses without a window, and nobody waits for it.
  const activated = activateKeepAwakeAsync(tag).catch(() => {});
  return () => {
    activated.then(() => deactivateKeepAwake(tag)).catch(() => {});
  };
};
