import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useCallback, useMemo } from 'react';
import { onPage } from '@/core/hooks/page';
import { useValidateAllNavigationGuards } from '@/core/hooks/useNavigationGuardState';
import { useAppSelector, useSelectorFor } from '@/store/core/hooks';
import { contactsSelectors } from '@/store/engage/contacts/slice';
import { inboxConversationsSelectors } from '@/store/engage/inboxConversations/slice';
import { entityStoriesSelectors } from '@/store/workspace/entityStories/slice';
import { entityTaggingsSelectors } from '@/store/workspace/entityTaggings/slice';
import { tagsSelectors } from '@/store/workspace/tags/slice';
import { ContactDetail } from '@/ui/engage/contactDetail/ContactDetail';
import { ContactDetailAppbar } from '@/ui/engage/contactDetail/ContactDetailAppbar';
import { useSingleParticpantName } from '@/ui/engage/identity/participantHooks';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ActivityIndicatorPage } from '@/ui/shared/feedback/ActivityIndicator';
import { ScreenWrapper } from '@/ui/shared/page/ScreenWrapper';
import { leaveScreen } from '../leaveScreen';
import type { SpaceStackParamList } from '../routes';
import { useOpenGallery } from '../space/gallery/useOpenGallery';
import { useOwnSpace } from '../space/useOwnSpace';
import { useSyncSpace } from '../space/useSyncSpace';
import { useSyncSpaceEntities } from '../space/useSyncSpaceEntities';
import { useLeaveWhenFailed } from '../useLeaveWhenFailed';
import { useContactUpdates } from './contact/useContactUpdates';
import { useFetchContactDetail } from './contact/useFetchContactDetail';
import { useFetchContactEntities } from './contact/useFetchContactEntities';
import { useOtherConversations } from './contact/useOtherConversations';

type Props = NativeStackScreenProps<SpaceStackParamList, 'ContactDetail'>;

const Contact = ({ contactId, navigation }: { contactId: string } & Pick<Props, 'navigation'>) => {
  useSyncSpace();
  useSyncSpaceEntities();
  const contactGuard = useFetchContactDetail(contactId);
  const entitiesGuard = useFetchContactEntities(contactId);
  const isReady = useValidateAllNavigationGuards(contactGuard, entitiesGuard);
  useLeaveWhenFailed(contactGuard);

  const contact = useSelectorFor(() => contactsSelectors.itemById(contactId), [contactId]);
  const isAtHome = useOwnSpace(contact?.spaceId, 'ContactDetail', { contactId });
  const tags = useAppSelector(tagsSelectors.active);
  const taggings = useSelectorFor(() => entityTaggingsSelectors.taggingsByEntityRef(contactId), [contactId]);
  const areTagsKnown = useSelectorFor(() => entityTaggingsSelectors.loadedById(contactId), [contactId]);
  const stories = useSelectorFor(() => entityStoriesSelectors.commentStories(contactId), [contactId]);
  const newestFirst = useMemo(
    () => [...stories].sort((a, b) => (b.createdAt ?? '').localeCompare(a.createdAt ?? '')),
    [stories],
  );
  const conversations = useOtherConversations(contactId);
  const everyone = useAppSelector(inboxConversationsSelectors.currentItem)?.participants;
  const participants = useMemo(() => everyone?.filter(({ type }) => type === 'contact') ?? [], [everyone]);

  const { banContact, updateTags, deleteStory } = useContactUpdates(
    contactId,
    useSingleParticpantName(contact),
  );
  const leave = useCallback(() => leaveScreen(navigation), [navigation]);
  const openContact = useCallback(
    (id: string) => navigation.navigate('ContactDetail', { contactId: id }),
    [navigation],
  );
  const openForm = useCallback(
    () => navigation.navigate('ManageContactDetail', { contactId }),
    [contactId, navigation],
  );
  const openConversations = useCallback(
    () => navigation.navigate('ContactConversationsList', { contactId }),
    [contactId, navigation],
  );
  const openNotes = useCallback(
    () => navigation.navigate('ContactNotes', { contactId }),
    [contactId, navigation],
  );
  const openGallery = useOpenGallery();

  return (
    <>
      <ContactDetailAppbar
        participants={participants}
        selectedParticipant={participants.find(({ id }) => id === contactId)}
        onSelectedParticpant={openContact}
        onBackPress={leave}
      />
      <ScreenWrapper withScrollView={false}>
        {isReady && isAtHome && contact ? (
          <ContactDetail
            contact={contact}
            tags={tags}
            taggings={taggings}
            stories={newestFirst}
            conversations={conversations}
            banContact={banContact}
            onOpenContactForm={openForm}
            // Those that could not be read would be replaced unseen.
            onTagsUpdate={areTagsKnown ? updateTags : undefined}
            onViewRecentConversations={openConversations}
            onOpenNoteAdd={openNotes}
            onDeleteStory={deleteStory}
            onMediaPreviewOpen={openGallery}
          />
        ) : (
          <ActivityIndicatorPage />
        )}
      </ScreenWrapper>
    </>
  );
};

/** One customer: who they are, what the team has noted, and where else they wrote. */
export const ContactDetailPage = onPage(
  deepMemo(({ navigation, route }: Props) => {
    const contactId = route.params?.contactId;
    return contactId ? <Contact key={contactId} contactId={contactId} navigation={navigation} /> : null;
  }),
);
