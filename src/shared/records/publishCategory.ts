/** Named posting times of a space, into which posts can be queued. */
export type PublishCategory = {
  id: string;
  name: string;
  /** A colour name of the app. */
  color: string;
  timezone?: string;
  isActive: boolean;
  times?: unknown[];
};
