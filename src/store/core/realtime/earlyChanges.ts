import { steadyTime } from '@/platform/steadyTime';

/** How long a page may be on its way. */
const LONGEST_PAGE_MS = 30_000;

/**
 * Records that changed a moment ago. A page that was asked for before the change still brings them as they were, and
 * nothing else would tell.
 */
export const createEarlyChanges = () => {
  const changedAt = new Map<string, number>();
  const forgetOld = () => {
    for (const [id, at] of changedAt) if (steadyTime() - at > LONGEST_PAGE_MS) changedAt.delete(id);
  };
  return {
    note: (id: string) => {
      forgetOld();
      changedAt.set(id, steadyTime());
    },
    /** Those of the ids that were noted, once. */
    take: (ids: readonly string[]) => {
      forgetOld();
      return changedAt.size === 0 ? [] : ids.filter((id) => changedAt.delete(id));
    },
  };
};
