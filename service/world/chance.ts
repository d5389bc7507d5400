/** Draws lots by rule: the same seed always gives the same. */
export class Chance {
  constructor(private seed: number) {}

  /** The lots of one thing alone: however many others there are, it draws the same. */
  static of(name: string) {
    return new Chance(
      [...name].reduce((sum, letter) => (Math.imul(sum, 31) + letter.codePointAt(0)!) | 0, 7),
    );
  }

  /** From 0 up to, not including, 1. */
  draw() {
    this.seed = (this.seed + 0x6d2b79f5) | 0;
    let mixed = Math.imul(this.seed ^ (this.seed >>> 15), 1 | this.seed);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  }

  below(limit: number) {
    return Math.floor(this.draw() * limit);
  }

  is(share: number) {
    return this.draw() < share;
  }

  pick<T>(list: readonly T[]): T {
    return list[this.below(list.length)];
  }
}
