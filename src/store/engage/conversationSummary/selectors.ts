import type { EntityId } from '@/store/core/actions';
import { BaseEntitySelectors } from '@/store/core/selectors';
import type { ConversationSummaryEntity } from './actions';
import type { ConversationSummaryState } from './reducer';

export class ConversationSummarySelectors extends BaseEntitySelectors<
  ConversationSummaryEntity,
  ConversationSummaryState
> {
  summary(conversationId: EntityId | undefined) {
    return this.cs([this.itemById(conversationId)], (item) => item?.summary);
  }
}
