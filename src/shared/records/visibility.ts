/** Who may see a record. Without a list, everyone in the space. */
export type Visibility = {
  visibleToAll?: boolean;
  /** Ids of users and of user groups. */
  userOrGroupIds?: string[] | null;
};
