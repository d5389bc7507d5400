import { steadyTime } from '@/platform/steadyTime';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';

/** A slow phone shows a tick that much later, at most. */
const DRAWING_MS = 1_000;

/**
 * The selection as the member has left it. Their owner hands it back only with the next drawing, and a quick finger has
 * ticked another row by then: that tick must start from this list, not from the one that is drawn.
 */
export class Ticks {
  private undrawn: unknown[] = [];
  private tickedAt = 0;

  constructor(private owned: unknown) {}

  /** At every drawing, with what the owner holds. */
  see(owned: unknown) {
    if (isDeepEqual(owned, this.owned)) return;
    this.owned = owned;
    const drawn = this.undrawn.findIndex((selection) => isDeepEqual(selection, owned));
    this.undrawn = drawn < 0 ? [] : this.undrawn.slice(drawn + 1);
  }

  /** An owner who refuses a tick keeps what they hold. */
  get newest() {
    if (steadyTime() - this.tickedAt > DRAWING_MS) this.undrawn = [];
    return this.undrawn.length > 0 ? this.undrawn.at(-1) : this.owned;
  }

  tick(selection: unknown) {
    this.undrawn.push(selection);
    this.tickedAt = steadyTime();
  }
}
