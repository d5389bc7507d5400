/** A text or link that each channel fills with its own value. Further fields are kept as the server sends them. */
export type CustomVariable = {
  id: string;
  organizationId: string;
  type?: 'text' | 'url';
  /** Null means every space. */
  spaceIds?: string[] | null;
  channelValues?: unknown;
};
