/** An article or the like, from which a post can be composed. */
export type PublishFeedItem = {
  id?: string;
  link?: string;
  title?: string;
  description?: string;
  author?: string;
};
