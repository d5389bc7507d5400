import type { Attachment } from './attachment';
import type { TextTag } from './textTag';

/** The author of stories. `userId` names the member behind it, when there is one. */
export type Actor = {
  id: string;
  name?: string;
  picture?: string;
  userId?: string;
};

export type StoryChange = {
  label?: string;
  fieldName?: string;
  previousValue?: unknown;
  newValue?: unknown;
};

/** What happened. The server may send kinds that this app does not know yet. */
export type StoryType =
  | 'assetCreated'
  | 'assetUpdated'
  | 'postCreated'
  | 'postUpdated'
  | 'postRecalled'
  | 'postApproved'
  | 'postApprovalExpired'
  | 'postAprWorkStepApproved'
  | 'postDeliveryTypeNotification'
  | 'postFailed'
  | 'postPublished'
  | 'postRejected'
  | 'postBoosted'
  | 'postBoostFailed'
  | 'calendarEventCreated'
  | 'calendarEventUpdated'
  | 'commentAdded'
  | 'conversationAssigned'
  | 'conversationUnassigned'
  | 'conversationClosed'
  | 'conversationReopened'
  | 'conversationReplied'
  | 'conversationSnoozed'
  | 'conversationAddedToInbox'
  | 'messageHidden'
  | 'messageDeleted'
  | (string & Record<never, never>);

/** One entry of a record's activity trail. `ActorRef` is the author's id in the store, else the author. */
export type StoryOf<ActorRef> = {
  id: string;
  type: StoryType;
  /** Id of the record whose feed holds the story. */
  entity?: string;
  actor?: ActorRef | null;
  createdAt?: string;
  text?: string;
  textTags?: TextTag[];
  attachments?: Attachment[];
  external?: boolean;
  reactions?: unknown[];
  changes?: StoryChange[];
  publishPostRejected?: { rejectionReason?: string };
  publishPostAprWorkStepApproved?: {
    workflowName?: string;
    stepName?: string;
    stepNumber?: number;
    stepsCount?: number;
  };
  publishPostDeliveryTypeNotification?: { userIds?: string[] };
  postBoosted?: {
    lifetimeBudget?: number;
    currency?: string;
    endTime?: string;
    adsManagerUrl?: string;
  };
  postBoostFailed?: { failureReason?: string };
};

export type Story = StoryOf<Actor>;
export type StoredStory = StoryOf<string>;
