/**
 * One flat map from message id to text in ICU MessageFormat. A dot is part of the id, and an id may begin
 * another one, so a catalog is never a tree.
 */
export type MessageCatalog = {
  readonly [id: string]: string | readonly string[] | readonly (readonly string[])[];
};
