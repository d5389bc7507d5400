import { CollisionType } from '@/shared/constants/EngageConstants';
import type { EntityId } from '@/store/core/actions';
import { BaseEntitySelectors } from '@/store/core/selectors';
import type { InboxCollision } from './actions';
import type { InboxCollisionsState } from './reducer';

const nameOf = ({ collisionType }: InboxCollision) => CollisionType[collisionType];

export class InboxCollisionsSelectors extends BaseEntitySelectors<InboxCollision, InboxCollisionsState> {
  /** Who else is at a conversation; whoever writes there comes before whoever only looks. */
  itemsByConversation(conversationId: EntityId) {
    return this.cs([this.all], (collisions) =>
      this.emptyCheck(
        collisions
          .filter((collision) => collision.conversationId === conversationId)
          .sort((a, b) => Number(b.active) - Number(a.active) || nameOf(a).localeCompare(nameOf(b))),
      ),
    );
  }
}
