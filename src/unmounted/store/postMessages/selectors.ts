/*
 * Joins two slices: the relation gives the ids under a message, and the messages slice gives the
 * entities those ids stand for.
 */
import type { EntityId } from '@/store/core/actions';
import { entitiesOf } from '@/store/core/entityAdapter';
import { BaseEntitySelectors, type RootSelector } from '@/store/core/selectors';
import type { AssociatedMessagesSelectors } from '@/store/engage/associatedMessages/selectors';
import type { PostMessageRelation } from './actions';
import type { PostMessagesState } from './reducer';

export class PostMessagesSelectors extends BaseEntitySelectors<PostMessageRelation, PostMessagesState> {
  constructor(
    state: RootSelector<PostMessagesState>,
    private readonly messages: Pick<AssociatedMessagesSelectors, 'entities'>,
  ) {
    super(state);
  }

  /** The messages under this one that are stored, in their order. */
  postMessages(parentMessageId: EntityId) {
    // A message whose children were never read has no relation; the empty id list then gives an
    // empty result instead of an error.
    return this.cs([this.itemById(parentMessageId), this.messages.entities], (relation, messages) =>
      entitiesOf(messages, relation?.messageIds ?? []),
    );
  }
}
