import type {
  PostContentOf,
  PostSuggestion,
  StoredPublishPost,
  Visibility,
} from '@/shared/records/publishPost';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

type InGroup = { postGroupId: string; postIds: string[] };
type OfSuggestion = { id: string; suggestionId: string };

const { repost, repostSuccess, repostFail } = requestActions('@plannerPosts/repost')<
  string,
  StoredPublishPost
>();

/** The payload is the post's id where no other is given. Successes carry posts as the store keeps them. */
export const plannerPostsActions = {
  ...entityActionsBuilder('@plannerPosts')<StoredPublishPost>(),

  syncInit: createActionFactory('@plannerPosts/syncInit')(),
  syncCancel: createActionFactory('@plannerPosts/syncCancel')(),
  clearSelectedItem: createActionFactory('@plannerPosts/clearSelectedItem')(),
  /** The service no longer lists them where it did: they are gone, or other than they were. */
  markStale: createActionFactory('@plannerPosts/markStale')<string[]>(),

  /** `restart` takes over from a read that runs. */
  ...requestActions('@plannerPosts/fetchItem')<
    string,
    StoredPublishPost,
    { meta: { restart?: boolean } | undefined }
  >(),
  ...requestActions('@plannerPosts/updateItem')<{ id: string; post: object }, StoredPublishPost>(),
  ...requestActions('@plannerPosts/updateItemPartial')<{ id: string; post: object }, StoredPublishPost>(),
  ...requestActions('@plannerPosts/patchItem')<
    { id: string; content: Partial<PostContentOf<string>> },
    StoredPublishPost
  >(),
  ...requestActions('@plannerPosts/deleteItem')<string, string>(),
  ...requestActions('@plannerPosts/boostItem')<
    { id: string; network: string; boosting: object },
    StoredPublishPost
  >(),
  ...requestActions('@plannerPosts/approveItem')<string, StoredPublishPost>(),
  ...requestActions('@plannerPosts/recallItem')<string, StoredPublishPost>(),
  repostItem: repost,
  repostItemSuccess: repostSuccess,
  repostItemFail: repostFail,
  ...requestActions('@plannerPosts/sendNowItem')<string, StoredPublishPost>(),
  ...requestActions('@plannerPosts/rejectItem')<
    { id: string; rejectionReason?: string; text?: string },
    StoredPublishPost
  >(),
  ...requestActions('@plannerPosts/updateItemVisibility')<
    { id: string; visibility: Visibility },
    StoredPublishPost
  >(),
  ...requestActions('@plannerPosts/hideItemFromGrid')<
    { id: string; hideFromGrid: boolean },
    StoredPublishPost
  >(),
  ...requestActions('@plannerPosts/updateLinkInBio')<{ id: string; value: object }, StoredPublishPost>(),
  ...requestActions('@plannerPosts/updateCustomProperty')<
    { entityId: string; fieldId: string; value: unknown },
    StoredPublishPost
  >(),

  ...requestActions('@plannerPosts/bulkDelete')<string[], string[]>(),
  ...requestActions('@plannerPosts/bulkApprove')<string[], StoredPublishPost[]>(),
  ...requestActions('@plannerPosts/bulkTag')<
    { spaceId: string; ids: string[]; tagIds: string[] },
    StoredPublishPost[]
  >(),
  ...requestActions('@plannerPosts/bulkUpdateCustomFields')<
    { ids: string[]; customFields: Record<string, unknown> },
    StoredPublishPost[]
  >(),

  /** Called with the group's id. */
  ...requestActions('@plannerPosts/fetchItemsByGroupId')<string, StoredPublishPost[]>(),
  ...requestActions('@plannerPosts/groupDelete')<InGroup, string[]>(),
  ...requestActions('@plannerPosts/groupEvict')<InGroup, string[]>(),

  ...requestActions('@plannerPosts/addPostSuggestion')<
    { id: string; suggestion: object },
    { postId: string; suggestion: PostSuggestion }
  >(),
  ...requestActions('@plannerPosts/approvePostSuggestion')<OfSuggestion, StoredPublishPost>(),
  ...requestActions('@plannerPosts/rejectPostSuggestion')<
    OfSuggestion,
    { postId: string; suggestionId: string }
  >(),
  ...requestActions('@plannerPosts/deletePostSuggestion')<OfSuggestion, StoredPublishPost>(),
};

export default plannerPostsActions;
