/** A keyword whose mentions become conversations. Further fields are kept as the server sends them. */
export type BrandKeyword = {
  id: string;
  organizationId: string;
  spaceId?: string;
  isActive?: boolean;
  isDeleted?: boolean;
};
