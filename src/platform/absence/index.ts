import type * as Toolkit from 'react-native';
import { livedTime } from '../steadyTime';
import { presence } from './presence';

/** For a photo picker, a question of the system or a glance at another app nobody has been away. */
const SHORT_MS = 30_000;

interface Absence {
  /** Nobody looks any more. Android tells it only on return: it runs no timer of an app in the background. */
  onLeave?: () => void;
  onReturn: () => void;
}

const follow = ({ onLeave = () => {}, onReturn }: Absence) => {
  // Required when it is needed: other hosts load the live service where no app runs.
  const { AppState }: typeof Toolkit = require('react-native');
  let leftAt: number | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const isAway = () => leftAt !== undefined && livedTime() - leftAt >= SHORT_MS;

  const hear = (state: Toolkit.AppStateStatus) => {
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

  hear(AppState.currentState);
  const listener = AppState.addEventListener('change', hear);
  return {
    isAway,
    end: () => {
      clearTimeout(timer);
      listener.remove();
    },
  };
};

let isFollowed = false;

/** Follows whether the member is away from the app for longer than a moment. */
export const watchAbsence = (absence: Absence) => {
  if (!isFollowed) presence.isAway = follow({ onReturn: () => presence.returned$.next() }).isAway;
  isFollowed = true;
  return follow(absence);
};
