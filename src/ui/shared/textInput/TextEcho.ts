import { steadyTime } from '@/platform/steadyTime';

/** Rendering lags behind typing by some frames. On a slow phone that has much to do, these take seconds. */
const ECHO_TIME = 10_000;

/**
 * Tells a new text that a caller hands in from the caller's echo of what the input itself reported. Inside
 * sheets the echo comes some keystrokes late, and writing it back would take those keystrokes away.
 */
export class TextEcho {
  private unanswered: { text: string; at: number }[] = [];

  constructor(public text: string) {}

  report(text: string, now = steadyTime()) {
    this.text = text;
    this.unanswered.push({ text, at: now });
  }

  /** A text that replaces everything typed before it. */
  write(text: string) {
    this.text = text;
    this.unanswered = [];
  }

  isNew(text: string, now = steadyTime()) {
    this.unanswered = this.unanswered.filter(({ at }) => now - at <= ECHO_TIME);
    const index = this.unanswered.findIndex((reported) => reported.text === text);
    if (index >= 0) {
      this.unanswered.splice(0, index + 1);
      return false;
    }
    return text !== this.text;
  }
}
