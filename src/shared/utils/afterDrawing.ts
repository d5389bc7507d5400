/** For what can wait until the letter that was just typed is on the screen. */
export const afterDrawing = (work: () => void) => {
  requestAnimationFrame(() => setTimeout(work));
};
