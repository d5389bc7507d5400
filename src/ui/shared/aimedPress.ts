import { createContext, type RefObject, useContext, useLayoutEffect, useRef } from 'react';
import type { GestureResponderEvent, View } from 'react-native';
import { touchesForMember } from '@/platform/screenReader';
import { steadyTime } from '@/platform/steadyTime';
import { isTouched } from '@/platform/touches';

/**
 * What has come within this time before a press was not there yet when the finger set out: it is seen for less than 300 ms,
 * and a tap takes up to 100.
 */
export const UNSEEN_MS = 400;

/** As far as the taps of a double tap lie apart. Two rows of a list lie further. */
const DOUBLE_TAP_SLIP = 30;

/** Small controls take touches from around them. */
const REACH = 12;

interface Point {
  x: number;
  y: number;
}

type Control = RefObject<View | null>;

/** All that can be pressed, and from when on by a finger. */
const controls = new Map<Control, number>();

/** What moves as one, and when it has done so last. */
export const createMovingPart = () => ({ movedAt: Number.NEGATIVE_INFINITY });
const page = createMovingPart();

/** For a part of the page that moves while the rest stays where it is, as below a bar that comes in. */
export const MovingPartContext = createContext(page);

/** To be called where the page, or a part of it, moves or changes under a finger without a press that this file knows of. */
export const pageHasMoved = (part = page) => {
  part.movedAt = steadyTime();
};

/** For what may be on its way out, as long as it can still be seen: answers whether it is. Then it takes no finger. */
export const IsLeavingContext = createContext<() => boolean>(() => false);

let last: { point: Point; at: number; places: Map<Control, DOMRect> } | undefined;

/** Where a finger has pressed. Keys and screen readers press at no place, and mean what they press. */
const toPoint = (event?: GestureResponderEvent): Point | undefined => {
  const {
    changedTouches,
    pageX: x,
    pageY: y,
    detail,
  } = (event?.nativeEvent ?? {}) as Partial<GestureResponderEvent['nativeEvent'] & MouseEvent>;
  if (x === undefined || y === undefined || !isTouched() || touchesForMember()) return undefined;
  // Phones tell of touches. A browser counts clicks, and none when keys have made one.
  return changedTouches || detail ? { x, y } : undefined;
};

const holds = ({ left, right, top, bottom }: DOMRect, { x, y }: Point) =>
  x >= left - REACH && x <= right + REACH && y >= top - REACH && y <= bottom + REACH;

const lookWhatLiesWhere = () => {
  const places = new Map<Control, DOMRect>();
  for (const control of controls.keys()) {
    // Tests that draw no page have no places either.
    const place = control.current?.getBoundingClientRect?.();
    if (place) places.set(control, place);
  }
  return places;
};

const isAimed = (point: Point, control: Control | undefined, part: typeof page) => {
  const now = steadyTime();
  if (
    now - Math.max(page.movedAt, part.movedAt) < UNSEEN_MS ||
    (control && now < (controls.get(control) ?? 0))
  )
    return false;
  if (!last || now - last.at >= UNSEEN_MS) return true;
  if (Math.hypot(point.x - last.point.x, point.y - last.point.y) < DOUBLE_TAP_SLIP) return false;
  const place = control && last.places.get(control);
  return !place || holds(place, point);
};

/**
 * The rule for every finger: it presses only what lay under it already when it set out. So a tap does nothing on what has
 * just come, or was just moved there by the tap before, and a double tap counts once.
 */
export const pressAimed = (
  event: GestureResponderEvent,
  onPress: (event: GestureResponderEvent) => void,
  control?: Control,
  part = page,
) => {
  const point = toPoint(event);
  if (!point) {
    onPress(event);
    return;
  }
  if (!isAimed(point, control, part)) return;
  const press = { point, at: steadyTime(), places: lookWhatLiesWhere() };
  last = press;
  onPress(event);
  // Whoever taps while a slow phone still draws the answer has not seen it either.
  Promise.resolve().then(() => {
    press.at = steadyTime();
  });
};

interface Options {
  /** What the control says that it does. When that changes, it is another one for whoever was about to press it. */
  name?: string;
  /** For how long it takes no finger once it has come: longer than others where one could do harm. */
  unseenMs?: number;
}

/** For a control that anybody can press: gives the reference that it needs, and its handler. */
export const useAimedPress = (
  onPress?: ((event: GestureResponderEvent) => void) | null,
  { name, unseenMs = UNSEEN_MS }: Options = {},
) => {
  const control = useRef<View>(null);
  const isLeaving = useContext(IsLeavingContext);
  const part = useContext(MovingPartContext);
  useLayoutEffect(() => {
    controls.set(control, steadyTime() + unseenMs);
    return () => {
      controls.delete(control);
    };
  }, [unseenMs]);
  // A number on it goes up while somebody aims at it, and it still does the same.
  const meaning = name?.replace(/\d+/g, '');
  const lastMeaning = useRef(meaning);
  useLayoutEffect(() => {
    if (lastMeaning.current === meaning) return;
    lastMeaning.current = meaning;
    controls.set(control, Math.max(controls.get(control) ?? 0, steadyTime() + UNSEEN_MS));
  }, [meaning]);
  const press =
    onPress &&
    ((event: GestureResponderEvent) => {
      if (!isLeaving() || !toPoint(event)) pressAimed(event, onPress, control, part);
    });
  return [control, press ?? undefined] as const;
};

/**
 * For dialogs and menus of the toolkit, whose own controls know nothing of this rule: when one comes or goes, other things
 * lie under the finger.
 */
export const useMovingPage = (isOpen = false) => {
  const wasOpen = useRef(isOpen);
  useLayoutEffect(() => {
    if (wasOpen.current !== isOpen) pageHasMoved();
    wasOpen.current = isOpen;
  }, [isOpen]);
};

/** What such a dialog calls: it counts only once the dialog has been seen. */
export const whenSeen =
  <Args extends unknown[]>(answer?: (...args: Args) => void) =>
  (...args: Args) => {
    if (!isTouched() || steadyTime() - page.movedAt >= UNSEEN_MS) answer?.(...args);
  };
