/** Saved settings for tracking links. Further fields are kept as the server sends them. */
export type LinkPreset = {
  id: string;
  organizationId: string;
  spaceId?: string;
  isActive?: boolean;
  isDefault?: boolean;
};
