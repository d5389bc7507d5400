import type { Conversation } from '@/shared/records/conversation';
import {
  type ActionOf,
  createActionFactory,
  entityActionsBuilder,
  type RequestCreator,
  requestActions,
} from '@/store/core/actions';
import type {
  AssetsSectionEntity,
  DashboardSectionEntity,
  EngageInboxSectionEntity,
  PostSectionEntity,
  ProjectSectionEntity,
  SectionInboxQuery,
  UpdatesSectionEntity,
} from './sectionEntities';

export type OfSection = { projectId: string; sectionId: string };
export type OfSectionThread = OfSection & { conversationId: string };

/** Days are "YYYY-MM-DD". */
type SectionPostsWish = OfSection & {
  spaceId: string;
  type: PostSectionEntity['type'];
  timezone: string;
  startDate: string;
  endDate: string;
};

type SectionConversationsWish = OfSection & { query: SectionInboxQuery; limit: number; after?: string };

/**
 * `before` asks for newer messages, `after` for older ones; without either the thread begins anew. `isAnew` reads the
 * newest page again, whatever is held, and keeps the older ones that it joins.
 */
type SectionMessagesWish = OfSectionThread & { cursorType?: 'before' | 'after'; isAnew?: boolean };

/** `request` goes to the service as it is. */
type SectionAssetsWish = OfSection & {
  request: { limit: number; skip?: number; folder?: { id: string } };
};

export const projectSectionsActions = {
  ...entityActionsBuilder('@projectSections')<ProjectSectionEntity>(),

  ...requestActions('@projectSections/fetchSectionPosts')<SectionPostsWish, PostSectionEntity>(),
  ...requestActions('@projectSections/fetchSectionConversations')<
    SectionConversationsWish,
    EngageInboxSectionEntity
  >(),
  ...requestActions('@projectSections/readSectionConversation')<OfSectionThread, Conversation>(),
  ...requestActions('@projectSections/fetchSectionConversationMessages')<
    SectionMessagesWish,
    { conversationId: string; messageCount: number }
  >(),
  removeSectionConversation: createActionFactory(
    '@projectSections/removeSectionConversation',
  )<OfSectionThread>(),
  syncSectionThreadInit: createActionFactory('@projectSections/syncSectionThreadInit')<OfSectionThread>(),
  syncSectionThreadCancel: createActionFactory('@projectSections/syncSectionThreadCancel')<OfSectionThread>(),

  ...requestActions('@projectSections/fetchSectionAssets')<SectionAssetsWish, AssetsSectionEntity>(),
  invalidateSectionAssets: createActionFactory('@projectSections/invalidateSectionAssets')<OfSection>(),
  ...requestActions('@projectSections/fetchSectionWidgets')<OfSection, DashboardSectionEntity>(),
  ...requestActions('@projectSections/fetchStatusUpdates')<OfSection, UpdatesSectionEntity>(),
  setSectionLoading: createActionFactory('@projectSections/setSectionLoading')(),
};

type Actions = typeof projectSectionsActions;
type Requests = {
  [Name in keyof Actions as Actions[Name] extends RequestCreator ? Name : never]: Actions[Name];
};

export type Own<Name extends keyof Actions> = ActionOf<Actions[Name]>;
export type OwnSuccess<Name extends keyof Requests> = ActionOf<Requests[Name]['success']>;
export type OwnFailure<Name extends keyof Requests> = ActionOf<Requests[Name]['fail']>;
