import { Transform } from 'node:stream';
import type { Fault } from './faults';

const TICK = 50;

/** Lets a body through as a slow network would, and cuts it where the fault says so. */
export const slowBody = ({ bytesPerSecond, cutAfter = Number.POSITIVE_INFINITY }: Fault, cut: () => void) => {
  let count = 0;
  return new Transform({
    highWaterMark: 16_384,
    transform(chunk: Buffer, _encoding, done) {
      count += chunk.length;
      if (count > cutAfter) cut();
      else if (!bytesPerSecond) done(null, chunk);
      else setTimeout(() => done(null, chunk), Math.max(TICK, (chunk.length / bytesPerSecond) * 1000));
    },
  });
};
