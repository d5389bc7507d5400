import { type RefObject, useLayoutEffect, useRef } from 'react';
import type { FlatList } from 'react-native';

/** The row at the upper edge, and how far it stands below it. */
const findRow = (scroller: HTMLElement) => {
  const { top, left, width } = scroller.getBoundingClientRect();
  const content = scroller.firstElementChild;
  const found = document
    .elementsFromPoint(left + width / 2, top + 1)
    .find((element) => element.parentElement === content);
  return found && { element: found, distance: found.getBoundingClientRect().top - top };
};

/**
 * A browser keeps the place by itself when rows come or go above it, but not when one moves: then all others are put
 * into the page anew.
 */
export const useKeptPlace = (list: RefObject<FlatList | null>, data: unknown): undefined => {
  const shown = useRef(data);
  const scroller = list.current?.getScrollableNode() as HTMLElement | undefined;
  // Read while the page still shows the rows of before.
  const row = shown.current !== data && scroller && scroller.scrollTop > 0 ? findRow(scroller) : undefined;
  useLayoutEffect(() => {
    shown.current = data;
    if (!row || !scroller) return;
    const frame = requestAnimationFrame(() => {
      if (!row.element.isConnected) return;
      const { top } = scroller.getBoundingClientRect();
      scroller.scrollTop += row.element.getBoundingClientRect().top - top - row.distance;
    });
    return () => cancelAnimationFrame(frame);
  });
};
