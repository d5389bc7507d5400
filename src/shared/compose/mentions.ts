import type { ComposeFormValue } from '@/shared/records/composeValue';

/** Pages and people that only one network knows stand in its text as "@[id]", for the others by their names. */
export const withNames = ({ text, textEntities }: ComposeFormValue) =>
  textEntities?.length
    ? text?.replace(
        /@\[([^\]]+)\]/g,
        (mark, id) => textEntities.find((entity) => entity.id === id)?.name ?? mark,
      )
    : text;

/** A text for all networks, as it stands in the form of one that knows these names. */
export const withMentions = (text: string | undefined, { textEntities = [] }: ComposeFormValue) =>
  textEntities.reduce((marked, { id, name }) => marked?.replace(name, () => `@[${id}]`), text);
