// Whoever presses a link on a phone without touching it, presses it as any other control.
export {};
