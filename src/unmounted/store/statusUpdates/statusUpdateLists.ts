/** The newest first. Undefined when the update is listed already. */
export const statusUpdateIdsWithCreated = (ids: readonly string[], id: string) =>
  ids.includes(id) ? undefined : [id, ...ids];

export const statusUpdateIdsWithDeleted = (ids: readonly string[], id: string) =>
  ids.filter((other) => other !== id);
