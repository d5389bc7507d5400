import type { Macro, StoredMacro } from '@/shared/records/macro';
import { normalizeCreator, normalizeCreators } from '../../workspace/createdBys/creators';

/** How macros are kept: each with the id of its creator. */
export const macrosUtils = {
  normalizeMacrosList: (macros: readonly Macro[]) => {
    const { createdBysAction, entities } = normalizeCreators(macros);
    return { createdBysAction, entities: entities as StoredMacro[] };
  },

  normalizeMacroItem: (macro: Macro) => {
    const { createdBysAction, entity } = normalizeCreator(macro);
    return { createdBysAction, entity: entity as StoredMacro };
  },
};
