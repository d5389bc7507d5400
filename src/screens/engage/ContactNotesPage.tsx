import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useCallback, useRef, useState } from 'react';
import { type FlatList as NativeFlatList, StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { Story } from '@/shared/records/story';
import { useAppSelector, useSelectorFor } from '@/store/core/hooks';
import { contactsSelectors } from '@/store/engage/contacts/slice';
import { entityStoriesActions } from '@/store/workspace/entityStories/actions';
import { entityStoriesSelectors } from '@/store/workspace/entityStories/slice';
import { membersSelectors } from '@/store/workspace/members/slice';
import { onlineMembersSelectors } from '@/store/workspace/onlineMembers/slice';
import { userGroupsSelectors } from '@/store/workspace/userGroups/slice';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ActivityIndicatorPage } from '@/ui/shared/feedback/ActivityIndicator';
import { useSnackbar } from '@/ui/shared/feedback/useSnackbar';
import { useParallelRequests } from '@/ui/shared/form/useParallelRequests';
import { FlatList } from '@/ui/shared/list/FlatList';
import { CommentItem } from '@/ui/shared/notes/CommentItem';
import { NoteDraftEditor } from '@/ui/shared/notesEditor/NoteDraftEditor';
import type { NotesEditorValue } from '@/ui/shared/notesEditor/NotesEditor';
import { ListKeyboardAvoidingView } from '@/ui/shared/page/ListKeyboardAvoidingView';
import { PageAppbar } from '@/ui/shared/page/PageAppbar';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { leaveScreen } from '../leaveScreen';
import type { SpaceStackParamList } from '../routes';
import { SnackbarsAbove } from '../SnackbarsAbove';
import { useOpenGallery } from '../space/gallery/useOpenGallery';
import { useSyncSpaceEntities } from '../space/useSyncSpaceEntities';
import { useFetchColleagues } from './useFetchColleagues';
import { useNotes } from './useNotes';

type Props = NativeStackScreenProps<SpaceStackParamList, 'ContactNotes'>;

const toId = ({ id }: Story) => id;

const ContactNotes = ({ contactId, navigation }: { contactId: string } & Pick<Props, 'navigation'>) => {
  const ask = useParallelRequests();
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const { addNote, deleteNote } = useNotes('contact');
  const [, showUpdated] = useSnackbar(formatMessage({ id: 'engage.contactDetail.updateSuccess' }));
  const [isSending, setSending] = useState(false);
  const list = useRef<NativeFlatList<Story>>(null);
  const isNoteNew = useRef(false);

  useFetchColleagues();
  useSyncSpaceEntities();

  const isHeld = useSelectorFor(() => contactsSelectors.loadedById(contactId), [contactId]);
  const notes = useSelectorFor(() => entityStoriesSelectors.commentStories(contactId), [contactId]);
  const isLoading = useAppSelector(entityStoriesSelectors.stateLoading);
  const users = useAppSelector(membersSelectors.active);
  const groups = useAppSelector(userGroupsSelectors.all);
  const onlineMembers = useAppSelector(onlineMembersSelectors.all);

  const leave = useCallback(() => leaveScreen(navigation), [navigation]);
  const openGallery = useOpenGallery();
  const refresh = useCallback(() => ask(entityStoriesActions.fetchItem, contactId), [ask, contactId]);
  const addStory = useCallback(
    ({ story }: NotesEditorValue) => {
      setSending(true);
      addNote(contactId, story, {
        onAdded: () => {
          isNoteNew.current = true;
        },
        onEnd: () => setSending(false),
      });
    },
    [addNote, contactId],
  );
  const showNewNote = useCallback(() => {
    if (isNoteNew.current) list.current?.scrollToEnd();
    isNoteNew.current = false;
  }, []);
  const renderNote = useCallback(
    ({ item }: { item: Story }) => (
      <CommentItem
        value={item}
        onDelete={() => deleteNote(item, showUpdated)}
        onMediaPreviewOpen={openGallery}
      />
    ),
    [deleteNote, openGallery, showUpdated],
  );

  return (
    <>
      <PageAppbar title={formatMessage({ id: 'engage.contactDetail.contactNotes' })} onBackPress={leave} />
      <ListKeyboardAvoidingView style={{ backgroundColor: colors.background }}>
        <FlatList
          ref={list}
          onContentSizeChange={showNewNote}
          data={notes}
          keyExtractor={toId}
          renderItem={renderNote}
          loading={isLoading}
          onRefresh={refresh}
          style={styles.page}
          contentContainerStyle={styles.notes}
        />
        {isHeld && (
          <SnackbarsAbove>
            <NoteDraftEditor
              recordId={contactId}
              users={users}
              groups={groups}
              onlineMembers={onlineMembers}
              loading={isSending}
              onSubmit={addStory}
            />
          </SnackbarsAbove>
        )}
      </ListKeyboardAvoidingView>
    </>
  );
};

/** Every note on a customer, and the one being written. */
export const ContactNotesPage = deepMemo(({ navigation, route }: Props) => {
  const contactId = route.params?.contactId;
  if (!contactId) return <ActivityIndicatorPage />;
  return <ContactNotes key={contactId} contactId={contactId} navigation={navigation} />;
});

const styles = StyleSheet.create({
  page: { flex: 1 },
  notes: { flexGrow: 1, gap: 16, padding: 16 },
});
