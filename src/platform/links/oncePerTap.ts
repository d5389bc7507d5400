import { steadyTime } from '../steadyTime';
import { isTouched } from '../touches';

const DOUBLE_TAP_MS = 800;

/** A double tap on a link opens its page once. */
export const oncePerTap = <Answer>(open: (url: string) => Answer) => {
  let last: { url: string; time: number; answer: Answer } | undefined;
  return (url: string): Answer => {
    const time = steadyTime();
    const isRepeated = isTouched() && last?.url === url && time - last.time <= DOUBLE_TAP_MS;
    if (!last || !isRepeated) last = { url, time, answer: open(url) };
    return last.answer;
  };
};
