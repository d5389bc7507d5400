// The native half of the gesture library: decides which of the gestures around a finger wins, and tells it so.
import type { Family, Props, View } from './views';

const STATE = { undetermined: 0, failed: 1, began: 2, cancelled: 3, active: 4, end: 5 };
const TO = { worklet: 1, animated: 2, view: 3, app: 4 };
const LONG_PRESS_MS = 500;
const TOUCH_SLOP = 10;

type Gesture = { tag: number; name: string; config: Props; view: number; to: number; state: number };
export type Finger = { x: number; y: number; dx: number; dy: number; time: number };

type Hooks = {
  tellWorklets(view: View, event: string, payload: Props): void;
  tellView(view: View, event: string, payload: Props): void;
  tellApp(event: string, payload: Props): void;
};

const isBeyond = (distance: number, start?: number, end?: number) =>
  (start !== undefined && distance < start) || (end !== undefined && distance > end);

const panTurns = ({ config }: Gesture, { dx, dy }: Finger) => {
  const { failOffsetXStart, failOffsetXEnd, failOffsetYStart, failOffsetYEnd } = config;
  if (isBeyond(dx, failOffsetXStart, failOffsetXEnd) || isBeyond(dy, failOffsetYStart, failOffsetYEnd)) {
    return STATE.failed;
  }
  const { activeOffsetXStart, activeOffsetXEnd, activeOffsetYStart, activeOffsetYEnd, minDist } = config;
  const edges = [activeOffsetXStart, activeOffsetXEnd, activeOffsetYStart, activeOffsetYEnd];
  const isFar = Math.hypot(dx, dy) >= (minDist ?? TOUCH_SLOP);
  const isActive = edges.some((edge) => edge !== undefined)
    ? isBeyond(dx, activeOffsetXStart, activeOffsetXEnd) || isBeyond(dy, activeOffsetYStart, activeOffsetYEnd)
    : isFar;
  return isActive ? STATE.active : STATE.began;
};

/** Some gestures begin in a strip at the left edge of their view only, as the pull that opens a drawer. */
const isBesideStrip = ({ config: { hitSlop } }: Gesture, view: View, { x }: Finger) =>
  hitSlop?.left !== undefined && hitSlop.width !== undefined && x - view.family.place[0] > hitSlop.width;

export const createGestures = ({ tellWorklets, tellView, tellApp }: Hooks) => {
  const gestures = new Map<number, Gesture>();
  const change = (tag: number, props: Partial<Gesture>) => {
    const gesture = gestures.get(tag);
    if (gesture) Object.assign(gesture, props);
  };

  const module = {
    install: () => true,
    flushOperations: () => {},
    handleSetJSResponder: () => {},
    handleClearJSResponder: () => {},
    createGestureHandler: (name: string, tag: number, config: Props) =>
      void gestures.set(tag, { tag, name, config, view: -1, to: 0, state: STATE.undetermined }),
    attachGestureHandler: (tag: number, view: number, to: number) => change(tag, { view, to }),
    updateGestureHandler: (tag: number, config: Props) => change(tag, { config }),
    dropGestureHandler: (tag: number) => void gestures.delete(tag),
  };

  const touch = (start: View) => {
    const around: [Gesture, View][] = [];
    for (let family: Family | undefined = start.family; family; family = family.parent) {
      for (const gesture of gestures.values()) {
        if (gesture.view === family.tag && gesture.config.enabled !== false)
          around.push([gesture, family.latest]);
      }
    }

    const tell = ([gesture, view]: [Gesture, View], finger: Finger, oldState?: number) => {
      const [left, top] = view.family.place;
      const isChange = oldState !== undefined;
      const payload = {
        handlerTag: gesture.tag,
        numberOfPointers: gesture.state === STATE.end ? 0 : 1,
        pointerType: 0,
        pointerInside: true,
        state: gesture.state,
        ...(isChange && { oldState }),
        ...{ x: finger.x - left, y: finger.y - top, absoluteX: finger.x, absoluteY: finger.y },
        ...{ translationX: finger.dx, translationY: finger.dy },
        velocityX: (finger.dx / Math.max(1, finger.time)) * 1000,
        velocityY: (finger.dy / Math.max(1, finger.time)) * 1000,
        duration: finger.time,
      };
      const name = isChange ? 'GestureHandlerStateChange' : 'GestureHandlerEvent';
      if (gesture.to === TO.worklet) tellWorklets(view, `on${name}`, payload);
      else if (gesture.to === TO.app) tellApp(`on${name}`, payload);
      else tellView(view, `top${name}`, payload);
    };
    const turn = (one: [Gesture, View], state: number, finger: Finger) => {
      const [gesture] = one;
      const old = gesture.state;
      if (old === state) return;
      gesture.state = state;
      tell(one, finger, old);
    };
    const isRunning = ([{ state }]: [Gesture, View]) => state === STATE.began || state === STATE.active;
    const allows = ([gesture]: [Gesture, View], [other]: [Gesture, View]) =>
      [gesture, other].some(({ config }) =>
        (config.simultaneousHandlers ?? []).some((tag: number) => tag === gesture.tag || tag === other.tag),
      );
    /** One gesture wins: those that do not go together with it end. */
    const activate = (one: [Gesture, View], finger: Finger) => {
      turn(one, STATE.active, finger);
      for (const other of around) {
        if (other !== one && isRunning(other) && !allows(one, other)) turn(other, STATE.cancelled, finger);
      }
    };
    const isOwn = ([{ name, state }]: [Gesture, View]) => state === STATE.active && !/Native/.test(name);

    return {
      down: (finger: Finger) => {
        for (const one of around) {
          one[0].state = STATE.undetermined;
          if (isBesideStrip(...one, finger)) continue;
          turn(one, STATE.began, finger);
        }
      },
      /** Answers whether a gesture has taken the finger from the app's own touches. */
      move: (finger: Finger) => {
        for (const one of around) {
          const [gesture] = one;
          if (gesture.state === STATE.active) tell(one, finger);
          if (gesture.state !== STATE.began) continue;
          if (gesture.name === 'PanGestureHandler') {
            const state = panTurns(gesture, finger);
            if (state === STATE.failed) turn(one, state, finger);
            else if (state === STATE.active) activate(one, finger);
          } else if (/Tap|LongPress/.test(gesture.name) && Math.hypot(finger.dx, finger.dy) > TOUCH_SLOP) {
            turn(one, STATE.failed, finger);
          }
        }
        return around.some(isOwn);
      },
      up: (finger: Finger) => {
        for (const one of around) {
          const [gesture] = one;
          const {
            minDurationMs = LONG_PRESS_MS,
            maxDurationMs = LONG_PRESS_MS,
            numberOfTaps = 1,
          } = gesture.config;
          const isDone =
            /Native/.test(gesture.name) ||
            (gesture.name === 'TapGestureHandler' && numberOfTaps === 1 && finger.time < maxDurationMs) ||
            (gesture.name === 'LongPressGestureHandler' && finger.time >= minDurationMs);
          if (gesture.state === STATE.began && isDone) activate(one, finger);
          if (gesture.state === STATE.active) turn(one, STATE.end, finger);
          else if (gesture.state === STATE.began) turn(one, STATE.failed, finger);
        }
      },
    };
  };

  return { module, touch };
};
