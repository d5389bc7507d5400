/** A widget of a report or of a project's dashboard. Further fields are kept as the server sends them. */
export type ReportWidget = { id: string; report?: string; sectionId: string };

/** A post in the "updates" section of a report or a project. Further fields are kept as they come. */
export type StatusUpdate = { id: string; isPinned?: boolean; createdAt?: string; reactions?: unknown[] };
