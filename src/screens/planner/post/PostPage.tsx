import type { NavigationProp } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { useIsFocused, useNavigation } from '@/core/hooks/page';
import { NavigationGuardStateType } from '@/core/hooks/useNavigationGuardState';
import { useIntl } from '@/i18n/useIntl';
import type { PublishPost } from '@/shared/records/publishPost';
import type { Story } from '@/shared/records/story';
import { entityTaggingsActions } from '@/store/workspace/entityTaggings/actions';
import { PostDetail } from '@/ui/publish/detail/PostDetail';
import { PostDetailAppbar } from '@/ui/publish/detail/PostDetailAppbar';
import { SnackbarDuration, useSnackbar, useSnackbarV2 } from '@/ui/shared/feedback/useSnackbar';
import { useParallelRequests } from '@/ui/shared/form/useParallelRequests';
import { FlatList } from '@/ui/shared/list/FlatList';
import { ListKeyboardAvoidingView } from '@/ui/shared/page/ListKeyboardAvoidingView';
import { StoryItem } from '@/ui/shared/stories/StoryItem';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { useBeginErrand } from '../../failures/useBeginErrand';
import { usePostName } from '../../failures/usePostName';
import { leaveScreen } from '../../leaveScreen';
import { NoteEditorBar } from '../../notes/NoteEditorBar';
import { useNoteThread } from '../../notes/useNoteThread';
import type { SpaceStackParamList } from '../../routes';
import { useOpenGallery } from '../../space/gallery/useOpenGallery';
import { useSyncSpace } from '../../space/useSyncSpace';
import { useSyncSpaceEntities } from '../../space/useSyncSpaceEntities';
import { useGuardText } from '../../useGuardText';
import { useSyncPlannerPosts } from '../useSyncPlannerPosts';
import { useFetchPostStories } from './useFetchPostStories';
import { usePostDecisions } from './usePostDecisions';
import { usePostRecords } from './usePostRecords';
import { usePostRoutes } from './usePostRoutes';

const toId = ({ id }: Story) => id;

interface Props {
  post: PublishPost;
  /** By the member, on this page. */
  onDeleted: () => void;
}

/** One post: how it stands, what it will look like, what can be done with it, and what the team says about it. */
export const PostPage = ({ post, onDeleted }: Props) => {
  const { id } = post;
  const navigation = useNavigation<NavigationProp<SpaceStackParamList>>();
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const { track } = useAnalytics();
  const name = usePostName(post);
  const ask = useParallelRequests(useBeginErrand(id, name));
  useSyncSpace();
  useSyncSpaceEntities();
  useSyncPlannerPosts();

  const isInFront = useIsFocused();
  const leave = useCallback(() => leaveScreen(navigation), [navigation]);
  const openGallery = useOpenGallery();
  const { thread, everyone, areTagsKnown, ...records } = usePostRecords(id);
  const routes = usePostRoutes(id);
  const { deciding, ...decisions } = usePostDecisions(post, thread, onDeleted);
  const { list, editor, deleteNote } = useNoteThread('publishPost', id, name);

  const [, showError] = useSnackbarV2({ duration: SnackbarDuration.LONG });
  const threadGuard = useFetchPostStories(id);
  const { type: threadState } = threadGuard;
  const message = useGuardText(threadGuard);
  useEffect(() => {
    if (threadState === NavigationGuardStateType.failed && message) showError(message);
  }, [message, showError, threadState]);

  const updateTags = useCallback(
    (tags: string[]) => {
      ask(entityTaggingsActions.updateItem, { id, tags });
      track('Tag Updated', { category: 'Tag', props: { entityType: 'publishPost' } });
    },
    [ask, id, track],
  );

  const [, showNoteDeleted] = useSnackbar(formatMessage({ id: 'postDetail.storyComment.deleted' }));
  const renderStory = useCallback(
    ({ item }: { item: Story }) => (
      <View style={styles.story}>
        <StoryItem
          value={item}
          users={everyone}
          onDelete={() => deleteNote(item, showNoteDeleted)}
          onMediaPreviewOpen={openGallery}
        />
      </View>
    ),
    [deleteNote, everyone, openGallery, showNoteDeleted],
  );

  return (
    <>
      <PostDetailAppbar
        value={post}
        deciding={deciding}
        isInFront={isInFront}
        onBackPress={leave}
        onEditPress={routes.openEditPost}
        onDuplicate={routes.openDuplicatePost}
        onShareOnInstagram={routes.onShareOnInstagram}
        onShareOnTikTok={routes.onShareOnTikTok}
        onRecall={decisions.recallPost}
        onSendNow={decisions.confirmSendNow}
        onDelete={decisions.confirmDeletePost}
      />
      <ListKeyboardAvoidingView style={{ backgroundColor: colors.background }}>
        <FlatList
          {...list}
          data={thread}
          keyExtractor={toId}
          renderItem={renderStory}
          loading={threadState === NavigationGuardStateType.pending}
          ListHeaderComponent={
            <PostDetail
              value={post}
              draftId={id}
              deciding={deciding}
              isInFront={isInFront}
              {...records}
              // A post from a list comes without them: a choice would replace those that nobody has seen.
              onTagsUpdate={areTagsKnown ? updateTags : undefined}
              onApprove={decisions.approvePost}
              onReject={decisions.rejectPost}
              onRetry={decisions.sendNow}
              onMediaPreviewOpen={openGallery}
            />
          }
          style={styles.page}
          contentContainerStyle={styles.content}
        />
        <NoteEditorBar {...editor} />
      </ListKeyboardAvoidingView>
    </>
  );
};

const styles = StyleSheet.create({
  page: { flex: 1 },
  content: { flexGrow: 1, paddingBottom: 16 },
  story: { paddingHorizontal: 16 },
});
