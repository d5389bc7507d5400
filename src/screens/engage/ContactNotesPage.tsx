import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useCallback, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useIsDraftBegun } from '@/core/drafts/useDraft';
import { onPage } from '@/core/hooks/page';
import { useIntl } from '@/i18n/useIntl';
import type { Story } from '@/shared/records/story';
import { useAppDispatch, useAppSelector, useSelectorFor } from '@/store/core/hooks';
import { contactsSelectors } from '@/store/engage/contacts/slice';
import { entityStoriesActions } from '@/store/workspace/entityStories/actions';
import { entityStoriesSelectors } from '@/store/workspace/entityStories/slice';
import { useSingleParticpantName } from '@/ui/engage/identity/participantHooks';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ActivityIndicatorPage } from '@/ui/shared/feedback/ActivityIndicator';
import { useSnackbar } from '@/ui/shared/feedback/useSnackbar';
import { useParallelRequests } from '@/ui/shared/form/useParallelRequests';
import { FlatList } from '@/ui/shared/list/FlatList';
import { CommentItem } from '@/ui/shared/notes/CommentItem';
import { ListKeyboardAvoidingView } from '@/ui/shared/page/ListKeyboardAvoidingView';
import { PageAppbar } from '@/ui/shared/page/PageAppbar';
import { NothingFound } from '@/ui/shared/selectList/NothingFound';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { leaveScreen } from '../leaveScreen';
import { NoteEditorBar } from '../notes/NoteEditorBar';
import { useFetchColleagues } from '../notes/useFetchColleagues';
import { useNoteThread } from '../notes/useNoteThread';
import type { SpaceStackParamList } from '../routes';
import { useOpenGallery } from '../space/gallery/useOpenGallery';
import { useSyncSpace } from '../space/useSyncSpace';
import { useSyncSpaceEntities } from '../space/useSyncSpaceEntities';
import { useRowsBeforePull } from '../useRowsBeforePull';

type Props = NativeStackScreenProps<SpaceStackParamList, 'ContactNotes'>;

const toId = ({ id }: Story) => id;

const ContactNotes = ({ contactId, navigation }: { contactId: string } & Pick<Props, 'navigation'>) => {
  const dispatch = useAppDispatch();
  const ask = useParallelRequests();
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const contact = useSelectorFor(() => contactsSelectors.itemById(contactId), [contactId]);
  const { list, editor, deleteNote } = useNoteThread('contact', contactId, useSingleParticpantName(contact));
  const [, showUpdated] = useSnackbar(formatMessage({ id: 'engage.contactDetail.updateSuccess' }));

  useFetchColleagues();
  useSyncSpace();
  useSyncSpaceEntities();

  const isHeld = useSelectorFor(() => contactsSelectors.loadedById(contactId), [contactId]);
  const [wasHeld, setWasHeld] = useState(isHeld);
  if (isHeld && !wasHeld) setWasHeld(true);
  // A contact that is gone must not take along what is being typed: when it is sent, the service says why it cannot be.
  const canWrite = useIsDraftBegun(contactId, 'note') || wasHeld;
  const loaded = useSelectorFor(() => entityStoriesSelectors.commentStories(contactId), [contactId]);
  const areRead = useSelectorFor(() => entityStoriesSelectors.fetchedById(contactId), [contactId]);
  const isLoading = useAppSelector(entityStoriesSelectors.stateLoading);
  const { rows: notes, keepRows } = useRowsBeforePull(loaded, !areRead && !isLoading);

  const leave = useCallback(() => leaveScreen(navigation), [navigation]);
  const openGallery = useOpenGallery();
  const refresh = useCallback(() => {
    keepRows();
    dispatch(entityStoriesActions.removeOne(contactId));
    ask(entityStoriesActions.fetchItem, contactId);
  }, [ask, contactId, dispatch, keepRows]);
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
          {...list}
          data={notes}
          keyExtractor={toId}
          renderItem={renderNote}
          ListEmptyComponent={areRead ? NothingFound : undefined}
          loading={isLoading}
          onRefresh={refresh}
          style={styles.page}
          contentContainerStyle={styles.notes}
        />
        {canWrite && <NoteEditorBar {...editor} autoFocus />}
      </ListKeyboardAvoidingView>
    </>
  );
};

/** Every note on a customer, and the one being written. */
export const ContactNotesPage = onPage(
  deepMemo(({ navigation, route }: Props) => {
    const contactId = route.params?.contactId;
    if (!contactId) return <ActivityIndicatorPage />;
    return <ContactNotes key={contactId} contactId={contactId} navigation={navigation} />;
  }),
);

const styles = StyleSheet.create({
  page: { flex: 1 },
  notes: { flexGrow: 1, gap: 16, padding: 16 },
});
