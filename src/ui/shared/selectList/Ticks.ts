import { useState } from 'react';
import { steadyTime } from '@/platform/steadyTime';
import { isTouched } from '@/platform/touches';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';

/** A slow phone shows a tick that much later, at most. */
export const DRAWING_MS = 1_000;

/**
 * The selection as the member has left it. Their owner hands it back only with the next drawing, and a quick finger has
 * ticked another row by then: that tick must start from this list, not from the one that is drawn.
 */
export class Ticks<Selection> {
  private undrawn: Selection[] = [];
  private tickedAt = 0;

  constructor(
    private owned: Selection,
    /** An owner who refuses a tick keeps what they hold. Only fingers are quicker than a drawing. */
    private readonly patienceMs?: number,
  ) {}

  /** At every drawing, with what the owner holds. */
  see(owned: Selection) {
    if (isDeepEqual(owned, this.owned)) return;
    this.owned = owned;
    const drawn = this.undrawn.findIndex((selection) => isDeepEqual(selection, owned));
    this.undrawn = drawn < 0 ? [] : this.undrawn.slice(drawn + 1);
  }

  get newest(): Selection {
    const patienceMs = this.patienceMs ?? (isTouched() ? DRAWING_MS : 0);
    if (steadyTime() - this.tickedAt >= patienceMs) this.undrawn = [];
    return this.undrawn.at(-1) ?? this.owned;
  }

  tick(selection: Selection) {
    this.undrawn.push(selection);
    this.tickedAt = steadyTime();
  }
}

/** For a list that its owner holds. */
export const useTicks = <Selection>(owned: Selection) => {
  const [ticks] = useState(() => new Ticks(owned));
  ticks.see(owned);
  return ticks;
};
