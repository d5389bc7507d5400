/** The service's own time. A test can move it; what falls due on the way happens in its order, at its moment. */
export class Clock {
  private ahead: number;
  private moment?: number;
  private lastStamp = 0;
  private due: { at: number; work: () => void }[] = [];

  constructor(beginsAt = Date.now()) {
    this.ahead = beginsAt - Date.now();
  }

  now() {
    return this.moment ?? Date.now() + this.ahead;
  }

  iso() {
    return new Date(this.now()).toISOString();
  }

  /** The time of a change: later than that of every change before, so that each finds its place. */
  stamp() {
    this.lastStamp = Math.max(this.now(), this.lastStamp + 1);
    return new Date(this.lastStamp).toISOString();
  }

  /** Does something when its time has come. Answers how to call it off. */
  at(time: number | string, work: () => void) {
    const entry = { at: new Date(time).getTime(), work };
    this.due.push(entry);
    return () => {
      this.due = this.due.filter((other) => other !== entry);
    };
  }

  advance(milliseconds: number) {
    this.ahead += milliseconds;
    this.catchUp();
  }

  /** Called before each request, so that nothing runs while nobody asks. */
  catchUp() {
    const now = this.now();
    for (;;) {
      const next = this.due.reduce<(typeof this.due)[0] | undefined>(
        (first, one) => (one.at <= now && !(first && first.at <= one.at) ? one : first),
        undefined,
      );
      if (!next) return;
      this.due = this.due.filter((other) => other !== next);
      this.moment = next.at;
      try {
        next.work();
      } finally {
        this.moment = undefined;
      }
    }
  }
}
