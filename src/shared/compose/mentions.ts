import type { ComposeFormValue } from '@/shared/records/composeValue';

const MENTION = /@\[([^\]]+)\]/g;

/** Pages and people that only one network knows stand in its text as "@[id]", for the others by their names. */
export const withNames = ({ text, textEntities }: ComposeFormValue) =>
  textEntities?.length
    ? text?.replace(MENTION, (mark, id) => textEntities.find((entity) => entity.id === id)?.name ?? mark)
    : text;

const countSame = (a: string, b: string, at: (text: string, index: number) => string | undefined) => {
  let count = 0;
  while (count < Math.min(a.length, b.length) && at(a, count) === at(b, count)) count += 1;
  return count;
};

/**
 * A text for all networks, in place of the one in this form. Who is mentioned there still is, where nothing was changed:
 * the same name elsewhere can be a word like any other.
 */
export const withMentions = (next: string | undefined, form: ComposeFormValue) => {
  const before = withNames(form);
  if (!next || !before || before === form.text) return next;
  const start = countSame(before, next, (text, index) => text[index]);
  const end = countSame(before.slice(start), next.slice(start), (text, index) => text.at(-1 - index));
  let marked = '';
  let taken = 0;
  let shift = 0;
  for (const { 0: mark, index } of (form.text ?? '').matchAll(MENTION)) {
    const { length } = withNames({ ...form, text: mark }) ?? '';
    const from = index + shift;
    shift += length - mark.length;
    const isBehind = from >= before.length - end;
    if (!isBehind && from + length > start) continue;
    const place = isBehind ? from + next.length - before.length : from;
    marked += next.slice(taken, place) + mark;
    taken = place + length;
  }
  return marked + next.slice(taken);
};
