import type { CollisionType } from '@/shared/constants/EngageConstants';
import { createActionFactory, entityActionsBuilder } from '@/store/core/actions';

/** What another member does, and where. A member does one thing at a time. */
export type InboxCollision = {
  /** The member's id. */
  id: string;
  conversationId: string;
  collisionType: CollisionType;
  /** False once nothing was heard for a while. */
  active: boolean;
  lastUpdated: string;
};

/** What the apps tell each other. */
export type CollisionSignal = Pick<InboxCollision, 'conversationId' | 'collisionType'>;

export const inboxCollisionsActions = {
  ...entityActionsBuilder('@inboxCollisions')<InboxCollision>(),

  addCollision: createActionFactory('@inboxCollisions/addCollision')<CollisionSignal & { userId: string }>(),
  deactivateCollision: createActionFactory('@inboxCollisions/deactivateCollision')<{
    conversationId: string;
    userId: string;
  }>(),
  removeCollision: createActionFactory('@inboxCollisions/remove')<string>(),

  /** Tells the others what the member does. */
  pushCollision: createActionFactory('@inboxCollisions/push')<CollisionSignal>(),

  syncInit: createActionFactory('@inboxCollisions/syncInit')(),
  syncCancel: createActionFactory('@inboxCollisions/syncCancel')(),
};
