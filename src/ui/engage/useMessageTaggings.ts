import type { AssociatedMessage } from '@/shared/records/message';
import type { Tagging } from '@/shared/records/tag';
import { useSelectorFor } from '@/store/core/hooks';
import { entityTaggingsSelectors } from '@/store/workspace/entityTaggings/slice';

const NONE: Tagging[] = [];

/**
 * The tags of a message. One that stands here before its thread was read brings them itself: without them, whoever adds a
 * tag would take away the others.
 */
export const useMessageTaggings = ({ id, taggings }: AssociatedMessage) => {
  const isHeld = useSelectorFor(() => entityTaggingsSelectors.loadedById(id), [id]);
  const held = useSelectorFor(() => entityTaggingsSelectors.taggingsByEntityRef(id), [id]);
  return isHeld || held.length > 0 ? held : (taggings ?? NONE);
};
