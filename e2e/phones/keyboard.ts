// The phone's keyboard: it comes with a text input and goes with it.
import { SIZE } from './modules/device';
import { commandInput } from './textInput';
import type { Props, View } from './views';

const HEIGHT = 300;

type Parts = {
  isIos: boolean;
  soon(work: () => void): void;
  emit(view: View, event: string, payload: Props): void;
  tell(event: string, data: Props): void;
};

export const createKeyboard = ({ isIos, soon, emit, tell }: Parts) => {
  let focused: View | undefined;
  const places = {
    Show: { screenX: 0, screenY: SIZE.height - HEIGHT, width: SIZE.width, height: HEIGHT },
    Hide: { screenX: 0, screenY: SIZE.height, width: SIZE.width, height: 0 },
  };
  const turn = (to: 'Show' | 'Hide') => {
    const from = to === 'Show' ? 'Hide' : 'Show';
    const change = { duration: isIos ? 250 : 0, easing: 'keyboard', endCoordinates: places[to] };
    // Only iPhones tell before it moves.
    const events = isIos
      ? [`keyboardWill${to}`, 'keyboardWillChangeFrame', `keyboardDid${to}`]
      : [`keyboardDid${to}`];
    for (const event of events) soon(() => tell(event, { ...change, startCoordinates: places[from] }));
  };
  const say = (view: View, name: string) => {
    for (const [event, payload] of commandInput(view, name, []))
      soon(() => emit(view.family.latest, event, payload));
  };

  const keyboard = {
    isOpen: () => focused !== undefined,
    /** Where it begins, as far down the screen. */
    top: () => places[focused ? 'Show' : 'Hide'].screenY,
    focus: (view: View) => {
      if (focused?.family === view.family) return;
      if (focused) say(focused, 'blur');
      else turn('Show');
      focused = view;
      say(view, 'focus');
    },
    blur: (view: View) => {
      if (focused?.family !== view.family) return;
      focused = undefined;
      say(view, 'blur');
      turn('Hide');
    },
    hide: () => {
      if (focused) keyboard.blur(focused);
    },
    /** An input that leaves the screen takes the keyboard along. */
    leave: ({ family }: View) => {
      if (focused?.family !== family) return;
      focused = undefined;
      turn('Hide');
    },
  };
  return keyboard;
};
