/** An automation rule. Further fields are kept as the server sends them. */
export type Rule = {
  id: string;
  organizationId: string;
  spaceId?: string;
  /** Absent means "inboundOnly". */
  type?: 'inboundOnly' | 'notificationOnly' | 'post';
  /** Its place among the rules of its space; the lowest comes first. */
  weight?: number;
};
