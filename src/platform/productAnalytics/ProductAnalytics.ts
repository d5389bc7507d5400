export interface ProductAnalytics {
  start: (apiKey: string) => void;
  track: (eventName: string, properties: Record<string, unknown>) => void;
  /** Nobody when absent. */
  setUserId: (userId?: string) => void;
  setUserProperties: (properties: Record<string, unknown>) => void;
  setGroup: (groupType: string, groupId: string) => void;
  /** Forgets the member and starts a new anonymous one. */
  reset: () => void;
}
