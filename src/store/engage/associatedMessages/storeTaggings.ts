import type { AssociatedMessage } from '@/shared/records/message';
import { entityTaggingsActions } from '../../workspace/entityTaggings/actions';

/** The tags of a message are kept with those of all other records. */
export const storeTaggings = ({ id, taggings = [] }: Pick<AssociatedMessage, 'id' | 'taggings'>) =>
  entityTaggingsActions.upsertOne({ id, taggings });
