import Storage from '@react-native-async-storage/async-storage';
import type { ComposeRouteParams } from '@/shared/compose/initializer';

interface Alert {
  title: string;
  buttons: { text: string; onPress?: () => void }[];
}

/** What the stand-ins for navigation, alerts and messages know of the one page that is open. */
export const around = {
  params: undefined as ComposeRouteParams | undefined,
  /** The question that the member has to answer. */
  alert: undefined as Alert | undefined,
  /** Holds back whoever would lose something. */
  onLeave: undefined as (() => void) | undefined,
  isLeft: false,
  /** What the member was told and has not read yet. */
  messages: [] as string[],
};

export const answer = (text: string) => {
  const { alert } = around;
  around.alert = undefined;
  alert?.buttons.find((button) => button.text === text)?.onPress?.();
};

/** A device that keeps nothing, and on it a page that nothing has happened to. */
export const beginAfresh = async () => {
  await Storage.clear();
  Object.assign(around, { alert: undefined, onLeave: undefined, isLeft: false, messages: [] });
};
