import { AppState, type AppStateStatus } from 'react-native';
import { livedTime } from '../steadyTime';
import { presence } from './presence';

/** For a photo picker, a question of the system or a glance at another app nobody has been away. */
const SHORT_MS = 30_000;

interface Absence {
  /** Nobody looks any more. Android tells it only on return: it runs no timer of an app in the background. */
  onLeave?: () => void;
  onReturn: () => void;
}

/** Follows whether the member is away from the app for longer than a moment. */
export const watchAbsence = ({ onLeave = () => {}, onReturn }: Absence) => {
  let leftAt: number | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const isAway = () => leftAt !== undefined && livedTime() - leftAt >= SHORT_MS;

  const follow = (state: AppStateStatus) => {
    if (state === 'background' && leftAt === undefined) {
      leftAt = livedTime();
      timer = setTimeout(onLeave, SHORT_MS);
    }
    if (state !== 'active') return;
    clearTimeout(timer);
    const wasAway = isAway();
    leftAt = undefined;
    if (wasAway) onReturn();
  };

  follow(AppState.currentState);
  const listener = AppState.addEventListener('change', follow);
  return {
    isAway,
    end: () => {
      clearTimeout(timer);
      listener.remove();
    },
  };
};

presence.isAway = watchAbsence({ onReturn: () => presence.returned$.next() }).isAway;
