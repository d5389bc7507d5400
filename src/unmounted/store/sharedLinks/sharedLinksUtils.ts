import type { SharedLink } from '@/shared/records/sharedLink';
import {
  normalizeCreator,
  normalizeCreators,
  type WithCreatorId,
} from '@/store/workspace/createdBys/creators';

export type StoredSharedLink = WithCreatorId<SharedLink>;

/** How links are kept: each with the id of its creator. */
export const sharedLinksUtils = {
  normalizeSharedLinkItem: (link: SharedLink) => normalizeCreator(link),
  normalizeSharedLinksList: (links: readonly SharedLink[]) => normalizeCreators(links),
};
