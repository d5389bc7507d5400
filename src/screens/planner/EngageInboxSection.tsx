import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { Conversation, ConversationState } from '@/shared/records/conversation';
import type { ProjectSection } from '@/shared/records/project';
import { engageInboxSectionRecentQuery } from '@/shared/utils/inboxQueries';
import { useAppDispatch, useAppSelector, useAppStore, useSelectorFor } from '@/store/core/hooks';
import { conversationsSelectors } from '@/store/engage/conversations/slice';
import { inboxCollisionsSelectors } from '@/store/engage/inboxCollisions/slice';
import { projectSectionsActions } from '@/store/projects/projectSections/actions';
import type { SectionInboxQuery } from '@/store/projects/projectSections/sectionEntities';
import { projectSectionsSelectors } from '@/store/projects/projectSections/slice';
import { membersSelectors } from '@/store/workspace/members/slice';
import { ConversationList } from '@/ui/engage/conversationList/ConversationList';
import {
  ConversationListActionBar,
  type ConversationListing,
} from '@/ui/engage/conversationList/ConversationListActionBar';
import { SectionRetryRow } from '@/ui/engage/SectionRetryRow';
import { EmptyState } from '@/ui/shared/feedback/EmptyState';
import { useSyncInboxCollisions } from '../engage/inbox/useSyncInboxCollisions';
import { useUpdateConversation } from '../engage/inbox/useUpdateConversation';
import { useCloseSwipedRow } from '../useCloseSwipedRow';

interface Props {
  projectId: string;
  section: ProjectSection;
  onOpenConversation: (conversationId: string) => void;
}

const NO_IDS: readonly string[] = [];

const canModerate = ({ permissions }: Conversation) => permissions?.canModerate === true;

/** The listing of a section, which shows only once it is of this visit and of the inbox that the section points at. */
const useSectionConversations = (projectId: string, { id: sectionId, engageInbox }: ProjectSection) => {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const inboxId = engageInbox?.engageInboxId ?? '';
  const entitySelector = useCallback(
    () => projectSectionsSelectors.engageInboxSectionById(sectionId),
    [sectionId],
  );
  const entity = useSelectorFor(entitySelector, [entitySelector]);

  const pairing = `${sectionId}:${inboxId}`;
  const [requestedPairing, setRequestedPairing] = useState<string>();
  const [shownPairing, setShownPairing] = useState<string>();
  const isFresh = shownPairing === pairing;
  if (!isFresh && requestedPairing === pairing && entity && !entity.loading && !entity.failed) {
    setShownPairing(pairing);
  }

  const fetch = useCallback(
    (changes: Partial<SectionInboxQuery> = {}, after?: string) => {
      const recent = engageInboxSectionRecentQuery();
      const query = { ...(entitySelector()(store.getState())?.query ?? recent), ...changes };
      // The days of a first page end today; further pages keep those of the first.
      const { startDate, endDate } = after ? query : recent;
      dispatch(
        projectSectionsActions.fetchSectionConversations({
          projectId,
          sectionId,
          query: { ...query, startDate, endDate },
          limit: CommonConstants.API_LIST_ITEMS_LIMIT,
          ...(after && { after }),
        }),
      );
    },
    [dispatch, entitySelector, projectId, sectionId, store],
  );

  useCloseSwipedRow();
  useEffect(() => {
    if (!inboxId) return;
    fetch();
    setRequestedPairing(pairing);
  }, [fetch, inboxId, pairing]);

  const shownIds = (isFresh && entity?.conversationIds) || NO_IDS;
  const conversations = useSelectorFor(() => conversationsSelectors.itemsByIds(shownIds), [shownIds]);
  return { entity, isFresh, isPointed: inboxId !== '', conversations, fetch };
};

/** The inbox that a section of a project points at: its conversations of the last four weeks. */
export const EngageInboxSection = ({ projectId, section, onOpenConversation }: Props) => {
  const { formatMessage } = useIntl();
  const { entity, isFresh, isPointed, conversations, fetch } = useSectionConversations(projectId, section);
  const members = useAppSelector(membersSelectors.active);
  const collisions = useAppSelector(inboxCollisionsSelectors.all);
  const { updateConversation } = useUpdateConversation('projectSection', {
    projectId,
    sectionId: section.id,
  });
  useSyncInboxCollisions();

  const { state, sortDir, sortBy } = entity?.query ?? engageInboxSectionRecentQuery();
  const update = useCallback(
    (listing: ConversationListing) =>
      fetch({ state: listing.state, sortDir: listing.sortDir, sortBy: listing.sortBy }),
    [fetch],
  );
  const refresh = useCallback(() => fetch(), [fetch]);
  const showOpen = useCallback(() => fetch({ state: 'OPEN' }), [fetch]);
  const changeState = useCallback(
    (next: ConversationState, id: string, type?: string) => updateConversation({ state: next }, id, type),
    [updateConversation],
  );
  const loadMore = () => {
    const { after } = entity?.cursor ?? {};
    if (entity && !entity.loading && !entity.failed && !entity.exhausted && after) fetch({}, after);
  };

  // Whoever has closed all that was loaded goes on with the next page.
  const isCleared = isFresh && entity?.conversationIds.length === 0;
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each page that leaves nothing to show
  useEffect(() => {
    if (isCleared) loadMore();
  }, [isCleared, entity?.loading]);

  if (!isPointed) {
    return (
      <View style={styles.message}>
        <EmptyState title={formatMessage({ id: 'project.section.engageInbox.list.unpointed.description' })} />
      </View>
    );
  }
  const hasFailed = entity?.failed ?? false;
  return (
    <View style={styles.column}>
      <ConversationListActionBar
        state={state}
        sortDir={sortDir}
        sortBy={sortBy}
        currentInboxCount={isFresh && !entity?.loading && !hasFailed ? entity?.count : null}
        onUpdate={update}
      />
      {hasFailed && conversations.length === 0 ? (
        <View style={styles.message}>
          <EmptyState
            title={formatMessage({ id: 'project.section.engageInbox.list.error.description' })}
            actionTitle={formatMessage({ id: 'project.section.engageInbox.list.retry' })}
            onAction={refresh}
          />
        </View>
      ) : (
        <ConversationList
          conversations={conversations}
          members={members}
          collisionEntities={collisions}
          state={state}
          loading={!entity || entity.loading || !isFresh}
          isSwipeable={canModerate}
          onStateChange={changeState}
          onItemPress={onOpenConversation}
          onOpenConvPress={showOpen}
          onRefresh={refresh}
          onLoadMore={loadMore}
        />
      )}
      {hasFailed && conversations.length > 0 && (
        <SectionRetryRow
          description={formatMessage(
            { id: 'project.section.engageInbox.list.partialError.description' },
            { failedLoad: entity?.failedAfter ? 'more' : 'refresh' },
          )}
          onRetry={() => fetch({}, entity?.failedAfter ?? undefined)}
        />
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  column: { flex: 1 },
  message: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
