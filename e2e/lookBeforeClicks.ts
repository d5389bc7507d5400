/**
 * Runs in the page. Members look before they tap: for them a second goes by before each click, though no journey waits for
 * it, and none within a double click. They also let what a click has set in motion arrive: until the next touch, a frame
 * counts for four. Fingers on the screen are as quick as a journey moves them.
 */
export const lookBeforeClicks = () => {
  const LOOK_MS = 1_000;
  /** With its own time no more than a spring moves in one frame. */
  const FRAME_MORE_MS = 48;
  const clock = performance.now.bind(performance);
  let looked = 0;
  /** What is left of the second after a click. */
  let left = 0;
  let lastFrame = 0;
  performance.now = () => clock() + looked;
  // Movements go by both.
  const nextFrame = requestAnimationFrame.bind(window);
  window.requestAnimationFrame = (draw) =>
    nextFrame((time) => {
      // Several can be drawn in one frame.
      const more = time === lastFrame ? 0 : Math.min(left, FRAME_MORE_MS);
      lastFrame = time;
      left -= more;
      looked += more;
      draw(time + looked);
    });
  // Events know nothing of it: between the touch and the first move of a swipe, nobody looks.
  Object.assign(window, { lookedFor: () => looked });
  const look = () => {
    looked += LOOK_MS;
  };
  const isUnhurried = (event: MouseEvent) => {
    const { sourceCapabilities } = event as { sourceCapabilities?: { firesTouchEvents: boolean } };
    return event.detail === 1 && !sourceCapabilities?.firesTouchEvents;
  };
  const stopHurrying = () => {
    left = 0;
  };
  addEventListener('pointerdown', stopHurrying, true);
  addEventListener('mousedown', (event) => isUnhurried(event) && look(), true);
  addEventListener(
    'click',
    (event) => {
      if (isUnhurried(event)) left = LOOK_MS;
    },
    true,
  );
  // For journeys that make clicks of their own.
  addEventListener('look', look);
};
