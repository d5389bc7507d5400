/** The members and user groups that follow a record, as the source gave them. */
export type Watcher = unknown;

export type EntityWatcher = { id: string; watchers: Watcher[] };
