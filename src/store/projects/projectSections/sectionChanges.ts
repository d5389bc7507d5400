import type { ConversationState } from '@/shared/records/conversation';
import { dropSectionListingItems } from '@/shared/utils/sectionListings';
import { type EntityAdapter, type EntityState, entitiesOf, entityOf } from '@/store/core/entityAdapter';
import type { EngageInboxSectionEntity, ProjectSectionEntity } from './sectionEntities';

export type ProjectSectionsState = EntityState<ProjectSectionEntity>;

type SectionType = ProjectSectionEntity['type'];
type EntityOfType<Type extends SectionType> = Extract<ProjectSectionEntity, { type: Type }>;

/** The section, when it is of the expected kind. */
export const sectionOf = <Type extends SectionType>(
  { entities }: ProjectSectionsState,
  id: string | null | undefined,
  type: Type,
) => {
  const section = entityOf(entities, id);
  return section?.type === type ? (section as EntityOfType<Type>) : undefined;
};

/** A conversation that was closed, say, no longer belongs to the list of open ones. */
export const isFilteredOut = ({ query }: EngageInboxSectionEntity, state: ConversationState | undefined) =>
  Boolean(query?.state) && query?.state !== state;

/** What several changes of sections have in common. */
export const createSectionChanges = (adapter: EntityAdapter<ProjectSectionEntity>) => {
  const dropSectionConversations = (
    state: ProjectSectionsState,
    isDropped: (section: EngageInboxSectionEntity, conversationId: string) => boolean,
  ) => {
    const updates = entitiesOf(state.entities, state.ids).flatMap((section) => {
      if (section.type !== 'engageInbox') return [];
      const isGone = (id: string) => isDropped(section, id);
      const {
        items: conversationIds,
        count,
        dropped,
      } = dropSectionListingItems({ items: section.conversationIds, count: section.count }, isGone);
      if (dropped === 0) return [];
      const droppedIds = [...(section.droppedIds ?? []), ...section.conversationIds.filter(isGone)];
      return [{ id: section.id, changes: { conversationIds, count, droppedIds } }];
    });
    return adapter.updateMany(updates, state);
  };

  return {
    /** Changes nothing when there is no such section. */
    change: <Type extends SectionType>(
      state: ProjectSectionsState,
      section: EntityOfType<Type> | undefined,
      changes: Partial<EntityOfType<Type>>,
    ) => (section ? adapter.updateOne({ id: section.id, changes }, state) : state),

    dropSectionConversations,
  };
};

export type SectionChanges = ReturnType<typeof createSectionChanges>;
