/** An organization the member belongs to. Further fields are kept as the server sends them. */
export type Organization = {
  id: string;
  name: string;
  isOwner?: boolean;
};

/** The policies of an organization that screens obey. */
export type OrganizationSettings = {
  compliances?: { hipaa?: boolean };
  /** Members may not use the phone app in this organization's spaces. */
  restrictMobileAccess?: boolean;
  publishCategoryEnabled?: boolean;
  publishReviewersEnabled?: boolean;
  perMessageConversationGroupingEnabled?: boolean;
};
