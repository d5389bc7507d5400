/**
 * Runs in the page. Members look before they tap: for them a second goes by before each click, though no journey waits for
 * it, and none within a double click. Fingers on the screen are as quick as a journey moves them.
 */
export const lookBeforeClicks = () => {
  const clock = performance.now.bind(performance);
  let looked = 0;
  performance.now = () => clock() + looked;
  // Movements go by both.
  const nextFrame = requestAnimationFrame.bind(window);
  window.requestAnimationFrame = (draw) => nextFrame((time) => draw(time + looked));
  // Events know nothing of it: between the touch and the first move of a swipe, nobody looks.
  Object.assign(window, { lookedFor: () => looked });
  const look = () => {
    looked += 1_000;
  };
  const lookBefore = (event: MouseEvent) => {
    const { sourceCapabilities } = event as { sourceCapabilities?: { firesTouchEvents: boolean } };
    if (event.detail === 1 && !sourceCapabilities?.firesTouchEvents) look();
  };
  addEventListener('mousedown', lookBefore, true);
  // For journeys that make clicks of their own.
  addEventListener('look', look);
};
