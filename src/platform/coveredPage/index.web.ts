import { type RefObject, useLayoutEffect, useState } from 'react';
import type { View } from 'react-native';

/** A browser gives no size to a page that lies under another one, nor to anything in it. */
export const useIsCovered = (view: RefObject<View | null>): boolean => {
  const [isCovered, setCovered] = useState(true);
  useLayoutEffect(() => {
    const element = view.current as unknown as HTMLElement;
    const update = () => setCovered(element.clientHeight === 0);
    update();
    // What is inside hears of its own size only after this, and is gone before it draws itself anew.
    const observer = new ResizeObserver(update);
    observer.observe(element);
    return () => observer.disconnect();
  }, [view]);
  return isCovered;
};
