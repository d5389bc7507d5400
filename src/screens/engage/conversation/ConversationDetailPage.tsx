import type { NavigationProp } from '@react-navigation/native';
import { useCallback, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useNavigation } from '@/core/hooks/page';
import { useIntl } from '@/i18n/useIntl';
import { useSafeAreaInsets } from '@/platform/safeArea';
import type { Conversation } from '@/shared/records/conversation';
import { isMacroAvailableForChannel } from '@/shared/utils/macros';
import { useAppSelector, useSelectorFor } from '@/store/core/hooks';
import { conversationMessagesSelectors } from '@/store/engage/conversationMessages/slice';
import { engageFoldersSelectors } from '@/store/engage/engageFolders/slice';
import { inboxCollisionsSelectors } from '@/store/engage/inboxCollisions/slice';
import { macrosSelectors } from '@/store/engage/macros/slice';
import { membersSelectors } from '@/store/workspace/members/slice';
import { onlineMembersSelectors } from '@/store/workspace/onlineMembers/slice';
import { organizationSelectors } from '@/store/workspace/organizations/slice';
import { profilesSelectors } from '@/store/workspace/profiles/slice';
import { tagsSelectors } from '@/store/workspace/tags/slice';
import { userGroupsSelectors } from '@/store/workspace/userGroups/slice';
import { ConversationDetailAppbar } from '@/ui/engage/conversationDetail/ConversationDetailAppbar';
import { CollisionDetection } from '@/ui/engage/identity/CollisionDetection';
import { useConvParticipantName } from '@/ui/engage/identity/participantHooks';
import { MessageReplyBox } from '@/ui/engage/replyBox/MessageReplyBox';
import { UnrunMacro } from '@/ui/engage/replyBox/UnrunMacro';
import { SectionRetryRow } from '@/ui/engage/SectionRetryRow';
import { MessageList } from '@/ui/engage/thread/MessageList';
import { Divider } from '@/ui/shared/Divider';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ListKeyboardAvoidingView } from '@/ui/shared/page/ListKeyboardAvoidingView';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { useBeginErrand } from '../../failures/useBeginErrand';
import { leaveScreen } from '../../leaveScreen';
import { useSettleDrafts } from '../../notes/useSettleDrafts';
import type { ProjectSectionParams, SpaceStackParamList } from '../../routes';
import { SnackbarsAbove } from '../../SnackbarsAbove';
import { useOpenGallery } from '../../space/gallery/useOpenGallery';
import { useSyncSpace } from '../../space/useSyncSpace';
import { useSyncSpaceEntities } from '../../space/useSyncSpaceEntities';
import { useCopyText } from '../../useCopyText';
import { useSyncEngageInboxConversations } from '../inbox/useSyncEngageInboxConversations';
import { useSyncInboxCollisions } from '../inbox/useSyncInboxCollisions';
import { getConversationRights } from './conversationRights';
import { useConversationAnswers } from './useConversationAnswers';
import { useConversationSummary } from './useConversationSummary';
import { useConversationThreadPages } from './useConversationThreadPages';
import { useConversationUpdates } from './useConversationUpdates';
import type { ReplyBoxStatus, SectionReplyBoxState } from './useFetchSectionConversation';
import { useFirstPage } from './useFirstPage';
import { useLookAfterReturn } from './useLookAfterReturn';
import { useMessageUpdates } from './useMessageUpdates';
import { useThreadEntries } from './useThreadEntries';

export interface ConversationDetailPageProps {
  conversation: Conversation;
  /** Where a project shows it; else it was opened from the inbox. */
  section?: ProjectSectionParams;
  replyBox?: SectionReplyBoxState;
  /** Whether it is known how the conversation can be answered. */
  replyBoxStatus?: ReplyBoxStatus;
  /** Opened from the inbox by a member whom the service lets answer nobody there. */
  isReadOnly?: boolean;
  onReplyBoxRetry?: () => void;
}

const NO_MACROS: never[] = [];
const REPLY_BOX_HEIGHT = 168;
const inboxesSelector = engageFoldersSelectors.foldersByType('engage_inboxes');

/** One conversation: what was said, and all that the member does about it. */
export const ConversationDetailPage = deepMemo((props: ConversationDetailPageProps) => {
  const { conversation, section, replyBox, onReplyBoxRetry } = props;
  const { replyBoxStatus = replyBox?.status } = props;
  const { id, channel, participants } = conversation;
  const navigation = useNavigation<NavigationProp<SpaceStackParamList>>();
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const { notesAllowed, replyAllowed, detailsAllowed, canUseMacro, stateChangeAllowed } =
    getConversationRights(props);

  const users = useAppSelector(membersSelectors.active);
  const userGroups = useAppSelector(userGroupsSelectors.all);
  const onlineMembers = useAppSelector(onlineMembersSelectors.all);
  const profiles = useAppSelector(profilesSelectors.active);
  const tags = useAppSelector(tagsSelectors.active);
  const inboxes = useAppSelector(inboxesSelector);
  const isHipaaCompliant = useAppSelector(organizationSelectors.isHipaaCompliant);
  const collisions = useSelectorFor(() => inboxCollisionsSelectors.itemsByConversation(id), [id]);
  const allMacros = useAppSelector(macrosSelectors.all);
  const macros = useMemo(
    () =>
      canUseMacro ? allMacros.filter((macro) => isMacroAvailableForChannel(macro, channel?.id)) : NO_MACROS,
    [allMacros, canUseMacro, channel?.id],
  );

  useSyncSpace();
  useSyncSpaceEntities();
  useSyncEngageInboxConversations(!section);
  useSyncInboxCollisions(!!section);

  const leave = useCallback(() => leaveScreen(navigation), [navigation]);
  const openGallery = useOpenGallery();
  const contactId = participants?.find(({ type }) => type === 'contact')?.id;
  const openContact = useCallback(() => {
    if (contactId) navigation.navigate('ContactDetail', { contactId });
  }, [contactId, navigation]);

  const firstPage = useFirstPage(id);
  const allMessages = useThreadEntries(conversation, firstPage, notesAllowed);
  useSettleDrafts(id, allMessages, firstPage.isHeld);
  const canLoadMore = useSelectorFor(() => conversationMessagesSelectors.canLoadMore(id), [id]);
  const { fetchPage, loading, failed, retry } = useConversationThreadPages(id, section);
  const fetchNewest = useCallback(() => fetchPage('before'), [fetchPage]);
  const fetchOlder = useCallback(() => {
    if (!loading && !failed) fetchPage('after');
  }, [failed, fetchPage, loading]);

  const { copy, share } = useCopyText();
  const begin = useBeginErrand(id, useConvParticipantName(participants));
  const { onStateUpdate, onPriorityChange, onSnooze, ...updates } = useConversationUpdates(
    conversation,
    leave,
    begin,
  );
  const { summary, ...summaryProps } = useConversationSummary(conversation);
  const copySummary = useCallback(() => copy(summary ?? ''), [copy, summary]);
  const messageUpdates = useMessageUpdates({ canUseMacro, begin });
  const { answers, onMacroRun } = useConversationAnswers(conversation, {
    section,
    canUseMacro,
    fetchNewest,
    findDoubt: useLookAfterReturn(id, allMessages, section),
    begin,
  });

  // Once it is there, the member may be writing in it while the rest is asked for again.
  const wasBoxShown = useRef(false);
  wasBoxShown.current = notesAllowed && (wasBoxShown.current || replyBoxStatus !== 'loading');

  // What is not allowed must not come back with a record that was read elsewhere.
  const answered = useMemo(
    () => (replyAllowed ? conversation : { ...conversation, replyBox: undefined }),
    [conversation, replyAllowed],
  );

  return (
    <>
      <ConversationDetailAppbar
        conversation={conversation}
        onBackPress={leave}
        onContactDetailOpen={detailsAllowed ? openContact : undefined}
        onStateUpdate={stateChangeAllowed ? onStateUpdate : undefined}
        onPriorityChange={stateChangeAllowed ? onPriorityChange : undefined}
        onSnooze={stateChangeAllowed ? onSnooze : undefined}
        {...updates}
        {...summaryProps}
        summary={summary}
        onCopyText={copySummary}
        onCopyCoversationUrl={share}
        users={users}
        userGroups={userGroups}
        inboxes={inboxes}
        showActions={!section}
      />
      <ListKeyboardAvoidingView style={{ backgroundColor: colors.surface1 }}>
        {/* What is already being read when the thread comes has to stay where it is. */}
        {firstPage.isLate && <View style={styles.spacer} />}
        <MessageList
          allMessages={allMessages}
          messagesLoading={loading}
          isHipaaCompliant={isHipaaCompliant}
          profiles={profiles}
          tags={tags}
          macros={macros}
          isReadOnly={!replyAllowed}
          onMediaPreviewOpen={openGallery}
          // The list keeps room above for older ones.
          onLoadPrevious={canLoadMore ? fetchOlder : undefined}
          onCopyText={copy}
          onDeleteStory={messageUpdates.onDeleteStory}
          onSelectMacroActions={messageUpdates.onSelectMacroActions}
          onTranslate={detailsAllowed ? messageUpdates.onTranslate : undefined}
          onMessageAction={detailsAllowed ? messageUpdates.onMessageAction : undefined}
          onSentimentChange={detailsAllowed ? messageUpdates.onSentimentChange : undefined}
          onTagsUpdate={detailsAllowed ? messageUpdates.onTagsUpdate : undefined}
        />
        {!firstPage.isLate && <View style={styles.spacer} />}
        <CollisionDetection
          showUsers
          collisionEntities={collisions}
          members={users}
          onlineMembers={onlineMembers}
        />
        <Divider />
        <SnackbarsAbove>
          {failed && (
            <SectionRetryRow
              description={formatMessage({
                id: 'project.section.engageInbox.detail.thread.error.description',
              })}
              onRetry={retry}
            />
          )}
          {replyBoxStatus === 'failed' && onReplyBoxRetry && (
            <SectionRetryRow
              description={formatMessage({
                id: 'project.section.engageInbox.detail.replyBox.error.description',
              })}
              onRetry={onReplyBoxRetry}
            />
          )}
          {canUseMacro && <UnrunMacro conversationId={id} onRun={onMacroRun} />}
          {wasBoxShown.current ? (
            <MessageReplyBox
              conversation={answered}
              macros={macros}
              canUseMacro={canUseMacro}
              users={users}
              groups={userGroups}
              onlineMembers={onlineMembers}
              {...answers}
            />
          ) : (
            // What is being read must not move when the reply box comes.
            <View style={{ height: bottom + (notesAllowed ? REPLY_BOX_HEIGHT : 0) }} />
          )}
        </SnackbarsAbove>
      </ListKeyboardAvoidingView>
    </>
  );
});

const styles = StyleSheet.create({
  // Keeps what follows at the bottom while the thread is short.
  spacer: { flexGrow: 1 },
});
