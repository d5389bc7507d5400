// A finger on the screen: what lies under it, and what it does there.
import type { createGestures, Finger } from './gestures';
import { DIALOG, type Family, looks, type Props, shownChildren, type View, type Views } from './views';

const STEP_MS = 16;
/** iPhones give no touch to a view that is fainter, nor to what it holds. */
const FAINTEST = 0.01;

export const isScrolling = (view: View) => /ScrollView$/.test(view.type);
const clips = (view: View) => isScrolling(view) || looks(view).overflow === 'hidden';

const holds = ([left, top, width, height]: readonly number[], x: number, y: number) =>
  x >= left && y >= top && x < left + width && y < top + height;

export const isWithin = (inner: View, outer: View) => {
  for (let family: Family | undefined = inner.family; family; family = family.parent) {
    if (family === outer.family) return true;
  }
  return false;
};

type Parts = {
  views: Views;
  gestures: ReturnType<typeof createGestures>;
  isIos: boolean;
  /** Runs what the app does in answer, whose errors are the app's. */
  guard: <Args extends unknown[]>(work: (...args: Args) => unknown) => (...args: Args) => unknown;
  layOut(): void;
  now(): number;
  rest(milliseconds: number): Promise<void>;
};

export const createFinger = ({ views, gestures, isIos, guard, layOut, now, rest }: Parts) => {
  const emit = guard(views.emit);

  const hit = (children: View[], x: number, y: number): View | undefined => {
    const nearestFirst = children
      .map((view, index) => ({ view, index, z: Number(looks(view).zIndex ?? 0) || 0 }))
      .sort((a, b) => b.z - a.z || b.index - a.index);
    for (const { view } of nearestFirst) {
      // What the app has taken back is null.
      const { pointerEvents, opacity } = looks(view);
      if (pointerEvents === 'none' || (isIos && (opacity ?? 1) < FAINTEST)) continue;
      const isInside = holds(view.family.place, x, y);
      const isTextPart = view.type === 'RCTText' || view.type === 'RCTParagraph';
      if (pointerEvents !== 'box-only' && !isTextPart && (isInside || !clips(view))) {
        const inner = hit(shownChildren(view), x, y);
        if (inner) return inner;
      }
      if (isInside && pointerEvents !== 'box-none') return view;
    }
    return undefined;
  };
  /** The dialog that was opened last. It takes every touch. */
  const dialog = () =>
    [...views.all.values()].findLast(({ type, props }) => type === DIALOG && props.visible !== false);
  /** What would get a touch at this place. */
  const under = (x: number, y: number) => {
    const top = dialog();
    if (top) return hit(shownChildren(top), x, y);
    for (const root of [...views.roots.values()].reverse()) {
      const found = hit(root.children, x, y);
      if (found) return found;
    }
    return undefined;
  };

  const scrollBy = (view: View, dx: number, dy: number) => {
    const { scroll, place } = view.family;
    const content = view.children.find(({ type }) => /ContentView|RCTView/.test(type)) ?? view.children[0];
    const [, , width, height] = content?.family.frame ?? [0, 0, 0, 0];
    const next = {
      x: Math.min(Math.max(0, scroll.x + dx), Math.max(0, width - place[2])),
      y: Math.min(Math.max(0, scroll.y + dy), Math.max(0, height - place[3])),
    };
    const hasMoved = next.x !== scroll.x || next.y !== scroll.y;
    if (hasMoved) {
      view.family.scroll = next;
      layOut();
    }
    const payload = {
      contentOffset: next,
      contentSize: { width, height },
      layoutMeasurement: { width: place[2], height: place[3] },
      contentInset: { top: 0, left: 0, bottom: 0, right: 0 },
      zoomScale: 1,
    };
    if (hasMoved) emit(view.family.latest, 'topScroll', payload);
    return { hasMoved, payload };
  };

  const scrollerAround = (view: View, isSideways: boolean) => {
    for (let family: Family | undefined = view.family; family; family = family.parent) {
      const { latest } = family;
      const isHorizontal = latest.props.horizontal === true || latest.type === 'AndroidHorizontalScrollView';
      if (isScrolling(latest) && latest.props.scrollEnabled !== false && isHorizontal === isSideways)
        return latest;
    }
    return undefined;
  };

  let touches = 0;
  /** Goes down at a place, moves by a distance, and leaves. `part` is the part of a text that lies there. */
  const drag = async (
    x: number,
    y: number,
    dx = 0,
    dy = 0,
    { hold = 30, part }: { hold?: number; part?: View } = {},
  ) => {
    const target = part ?? under(x, y);
    if (!target) return;
    touches += 1;
    const identifier = touches % 10;
    const start = now();
    const [left, top] = target.family.place;
    const point = (share: number) => {
      const [pageX, pageY] = [x + dx * share, y + dy * share];
      const place = { pageX, pageY, locationX: pageX - left, locationY: pageY - top };
      return { ...place, identifier, target: target.tag, timestamp: now(), force: 1 };
    };
    const finger = (share: number): Finger => ({
      ...{ x: x + dx * share, y: y + dy * share, dx: dx * share, dy: dy * share },
      time: now() - start,
    });
    let isTaken = false;
    const tell = (event: string, share: number, isDown: boolean) => {
      const at = point(share);
      emit(target.family.latest, event, {
        ...at,
        touches: isDown ? [at] : [],
        changedTouches: [at],
      } as Props);
    };

    const gesture = gestures.touch(target);
    guard(gesture.down)(finger(0));
    tell('topTouchStart', 0, true);
    await rest(hold);
    const steps = dx || dy ? 8 : 0;
    const scroller = steps > 0 ? scrollerAround(target, Math.abs(dx) > Math.abs(dy)) : undefined;
    let scrolled: Props | undefined;
    for (let step = 1; step <= steps; step++) {
      const wasTaken = isTaken;
      isTaken = guard(gesture.move)(finger(step / steps)) === true;
      if (isTaken && !wasTaken && !scrolled) tell('topTouchCancel', step / steps, false);
      if (!isTaken && scroller) {
        const { hasMoved, payload } = scrollBy(scroller, -dx / steps, -dy / steps);
        if (hasMoved && !scrolled) {
          tell('topTouchCancel', step / steps, false);
          emit(scroller.family.latest, 'topScrollBeginDrag', payload);
          scrolled = payload;
        }
      } else if (!isTaken && !scrolled) tell('topTouchMove', step / steps, true);
      await rest(STEP_MS);
    }
    guard(gesture.up)(finger(1));
    if (scrolled && scroller) {
      for (const event of ['topScrollEndDrag', 'topMomentumScrollBegin', 'topMomentumScrollEnd']) {
        emit(scroller.family.latest, event, scrolled);
      }
    } else if (!isTaken) tell('topTouchEnd', 1, false);
    await rest(20);
  };

  /** Moves the lists around a view until it stands on the screen. */
  const reveal = (view: View) => {
    for (let family = view.family.parent; family; family = family.parent) {
      const list = family.latest;
      if (!isScrolling(list)) continue;
      const [left, top, width, height] = view.family.place;
      const [listLeft, listTop, listWidth, listHeight] = list.family.place;
      const beyond = (start: number, size: number, listStart: number, listSize: number) =>
        Math.min(0, start - listStart) ||
        Math.max(0, Math.min(start + size - listStart - listSize, start - listStart));
      const dx = beyond(left, width, listLeft, listWidth);
      const dy = beyond(top, height, listTop, listHeight);
      if (dx || dy) scrollBy(list, dx, dy);
    }
  };

  return { under, dialog, drag, reveal, scrollBy };
};
