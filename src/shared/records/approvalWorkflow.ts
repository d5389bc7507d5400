/** The steps that a post passes before it goes out. Further fields are kept as the server sends them. */
export type ApprovalWorkflow = {
  id: string;
  organizationId: string;
  spaceId?: string;
  isActive?: boolean;
  name?: string;
};
