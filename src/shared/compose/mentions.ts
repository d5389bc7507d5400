import type { ComposeFormValue } from '@/shared/records/composeValue';

/** Pages and people that only one network knows stand in its text as "@[id]", for the others by their names. */
export const withNames = ({ text, textEntities }: ComposeFormValue) =>
  textEntities?.length
    ? text?.replace(
        /@\[([^\]]+)\]/g,
        (mark, id) => textEntities.find((entity) => entity.id === id)?.name ?? mark,
      )
    : text;

/** A text for all networks, in place of the one in this form: who is mentioned there still is. */
export const withMentions = (
  text: string | undefined,
  { text: before, textEntities = [] }: ComposeFormValue,
) =>
  textEntities
    .filter(({ id, name }) => name && before?.includes(`@[${id}]`))
    .reduce((marked, { id, name }) => marked?.replace(name, () => `@[${id}]`), text);
