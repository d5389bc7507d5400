import type { AssociatedMessage } from '@/shared/records/message';
import { BaseEntitySelectors } from '@/store/core/selectors';
import type { AssociatedMessagesState } from './reducer';

export class AssociatedMessagesSelectors extends BaseEntitySelectors<
  AssociatedMessage,
  AssociatedMessagesState
> {}
