import type { CreatedBy } from '@/shared/records/createdBy';
import type { Macro, StoredMacro } from '@/shared/records/macro';
import {
  extractNormalizedEntitiesMainEntities,
  extractNormalizedEntitiesSubEntities,
  normalizeEntity,
} from '@/store/core/normalizeEntity';
import { createdBysActions } from '../../workspace/createdBys/actions';

const normalizeMacrosList = (macros: readonly Macro[]) => {
  const normalized = macros.map((macro) => normalizeEntity(macro, ['createdBy']));
  const creators = extractNormalizedEntitiesSubEntities(normalized, 'createdBy').filter(Boolean);
  return {
    entities: extractNormalizedEntitiesMainEntities(normalized) as StoredMacro[],
    createdBysAction: creators.length > 0 ? createdBysActions.addMany(creators as CreatedBy[]) : undefined,
  };
};

/** How macros are kept: each with the id of its creator. */
export const macrosUtils = {
  normalizeMacrosList,

  normalizeMacroItem: (macro: Macro) => {
    const { createdBysAction, entities } = normalizeMacrosList([macro]);
    return { createdBysAction, entity: entities[0]! };
  },
};
