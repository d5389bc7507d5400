/** A task of a space. Further fields are kept as the server sends them. */
export type Task = { id: string };
