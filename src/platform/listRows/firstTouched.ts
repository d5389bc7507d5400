/** As far as a finger slips in a press. */
const SLIP = 10;

interface Touched {
  element: HTMLElement;
  x: number;
  y: number;
}

let touched: Touched | undefined;

const isNear = ({ x, y }: Touched, { clientX, clientY }: MouseEvent) =>
  Math.hypot(clientX - x, clientY - y) <= SLIP;

const press = ({ element, x: clientX, y: clientY }: Touched) => {
  touched = undefined;
  // Another page may have opened over it meanwhile.
  if (element.getClientRects().length === 0) return;
  // Without a place and a count, it would pass for the press of a key, which presses whatever has just moved there.
  const click = { view: window, bubbles: true, cancelable: true, detail: 1, clientX, clientY };
  element.dispatchEvent(new MouseEvent('click', click));
};

/**
 * A browser gives a press to what lies under the finger when it rises. When rows move meanwhile, that is another
 * conversation than the one that was touched, or none. Phones give it to the one that was touched.
 */
export const pressWhatWasTouched = () => {
  document.addEventListener(
    'pointerdown',
    ({ target, clientX: x, clientY: y }) => {
      const element = (target as Element).closest<HTMLElement>('[tabindex="0"]');
      touched = element ? { element, x, y } : undefined;
    },
    true,
  );
  document.addEventListener(
    'mouseup',
    (event) => {
      const first = touched;
      if (!first || event.button !== 0 || !isNear(first, event)) return;
      // No click at all follows when the row was taken out of the page for its way to another place.
      setTimeout(() => touched === first && press(first));
    },
    true,
  );
  document.addEventListener(
    'click',
    (event) => {
      const first = touched;
      touched = undefined;
      // Keys click as well, and count no clicks.
      if (!first || !event.isTrusted || event.detail === 0) return;
      if (first.element.contains(event.target as Node) || !isNear(first, event)) return;
      event.stopPropagation();
      event.preventDefault();
      press(first);
    },
    true,
  );
};
