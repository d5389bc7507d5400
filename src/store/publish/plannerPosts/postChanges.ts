import { plannerPostsActions } from './actions';

/** Changes whose answer is the post as it is now. */
export const POST_CHANGES = [
  plannerPostsActions.approveItem.success,
  plannerPostsActions.rejectItem.success,
  plannerPostsActions.recallItem.success,
  plannerPostsActions.sendNowItem.success,
  plannerPostsActions.updateItem.success,
  plannerPostsActions.updateItemPartial.success,
  plannerPostsActions.patchItem.success,
  plannerPostsActions.updateItemVisibility.success,
  plannerPostsActions.updateCustomProperty.success,
  plannerPostsActions.updateLinkInBio.success,
  plannerPostsActions.hideItemFromGrid.success,
  plannerPostsActions.repostItem.success,
  plannerPostsActions.boostItem.success,
  plannerPostsActions.approvePostSuggestion.success,
  plannerPostsActions.deletePostSuggestion.success,
];
