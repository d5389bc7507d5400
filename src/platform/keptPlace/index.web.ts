import { type RefObject, useEffect, useLayoutEffect, useRef } from 'react';
import type { FlatList } from 'react-native';

interface Row {
  element: HTMLElement;
  /** How far it stands below the upper edge. */
  distance: number;
}

/** The row at the upper edge; at the top none, since the newest show there. */
const findRow = (scroller: HTMLElement): Row | undefined => {
  if (scroller.scrollTop === 0) return undefined;
  const { top, left, width } = scroller.getBoundingClientRect();
  const content = scroller.firstElementChild;
  const element = document
    .elementsFromPoint(left + width / 2, top + 1)
    .find((one): one is HTMLElement => one.parentElement === content);
  return element && { element, distance: element.getBoundingClientRect().top - top };
};

const moveBack = (scroller: HTMLElement, row: Row | undefined) => {
  if (!row?.element.isConnected) return;
  const { top } = scroller.getBoundingClientRect();
  scroller.scrollTop += row.element.getBoundingClientRect().top - top - row.distance;
};

const isHidden = ({ clientHeight }: HTMLElement) => clientHeight === 0;
const REST_MS = 100;

/** A list below another screen has no places. Where its rows stood must be known before, whatever comes in meanwhile. */
const keepWhileHidden = (scroller: HTMLElement) => {
  let row: Row | undefined;
  let wasHidden = isHidden(scroller);
  let timer: ReturnType<typeof setTimeout>;
  const note = () => {
    clearTimeout(timer);
    if (!isHidden(scroller)) row = findRow(scroller);
  };
  const noteAtRest = () => {
    clearTimeout(timer);
    timer = setTimeout(note, REST_MS);
  };
  const observer = new ResizeObserver(() => {
    if (wasHidden && !isHidden(scroller)) moveBack(scroller, row);
    wasHidden = isHidden(scroller);
    noteAtRest();
  });
  observer.observe(scroller);
  scroller.addEventListener('scroll', noteAtRest, { passive: true });
  // Whoever presses a row of a list that has hardly stopped opens another screen at once.
  scroller.addEventListener('click', note, true);
  return () => {
    clearTimeout(timer);
    observer.disconnect();
    scroller.removeEventListener('scroll', noteAtRest);
    scroller.removeEventListener('click', note, true);
  };
};

/**
 * A browser keeps the place by itself when rows come or go above it, but not when one moves: then all others are put
 * into the page anew.
 */
export const useKeptPlace = (list: RefObject<FlatList | null>, data: unknown): undefined => {
  const shown = useRef(data);
  const scroller = list.current?.getScrollableNode() as HTMLElement | undefined;
  // Read while the page still shows the rows of before.
  const row = shown.current !== data && scroller && !isHidden(scroller) ? findRow(scroller) : undefined;
  const stoodAt = row?.element.offsetTop;
  useLayoutEffect(() => {
    shown.current = data;
    if (!row || !scroller) return;
    const frame = requestAnimationFrame(() => {
      // Where no row has moved it is the list that moves, maybe on its way to the top: nothing may stop it.
      if (row.element.offsetTop !== stoodAt) moveBack(scroller, row);
    });
    return () => cancelAnimationFrame(frame);
  });
  const kept = useRef<{ scroller?: HTMLElement; end?: () => void }>({});
  // The list may be there only after some drawings.
  useEffect(() => {
    const now = list.current?.getScrollableNode() as HTMLElement | undefined;
    if (kept.current.scroller === now) return;
    kept.current.end?.();
    kept.current = { scroller: now, end: now && keepWhileHidden(now) };
  });
  useEffect(() => () => kept.current.end?.(), []);
};
