import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { drafts } from '@/core/drafts/drafts';
import { whenRead } from '@/core/drafts/KeptRecord';
import { useErrands } from '@/core/drafts/useDraft';
import { onPage, useFocusEffect } from '@/core/hooks/page';
import { useCanDeactivatePage } from '@/core/hooks/useCanDeactivatePage';
import { useIntl } from '@/i18n/useIntl';
import type { Contact } from '@/shared/records/contact';
import { useAppDispatch, useAppSelector, useSelectorFor } from '@/store/core/hooks';
import { contactsActions } from '@/store/engage/contacts/actions';
import { contactsSelectors } from '@/store/engage/contacts/slice';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import {
  type ContactFormValue,
  ManageContactDetailForm,
} from '@/ui/engage/contactDetail/ManageContactDetailForm';
import { useSingleParticpantName } from '@/ui/engage/identity/participantHooks';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useSnackbar } from '@/ui/shared/feedback/useSnackbar';
import { useParallelRequests } from '@/ui/shared/form/useParallelRequests';
import { KeyboardRoom } from '@/ui/shared/page/KeyboardRoom';
import { PageAppbar } from '@/ui/shared/page/PageAppbar';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { useBeginErrand } from '../failures/useBeginErrand';
import { useTellIfEnded } from '../failures/useTellIfEnded';
import { leaveScreen } from '../leaveScreen';
import type { SpaceStackParamList } from '../routes';

type Props = NativeStackScreenProps<SpaceStackParamList, 'ManageContactDetail'>;

const isSameText = (a: string | null | undefined, b: string | null | undefined) => (a ?? '') === (b ?? '');

/** The form's value with what others have corrected since, but for what the member has changed themselves. */
const withOthersWords = (value: ContactFormValue, begun: Contact, now = begun): ContactFormValue => {
  const isTheirs = (field: keyof ContactFormValue) =>
    isSameText(value[field], begun[field]) && !isSameText(now[field], begun[field]);
  const theirs = (['name', 'email', 'phone'] as const).filter(isTheirs).map((field) => [field, now[field]]);
  return { ...value, ...Object.fromEntries(theirs) };
};

/** What is typed waits on the device until it is saved or let go: the app may end before. */
const useKeptEdit = (contact: Contact) => {
  const edit = drafts.contactEditOf(contact.id);
  const [unsaved, setUnsaved] = useState<Partial<Contact>>();
  const [, showResumed] = useSnackbar(useIntl().formatMessage({ id: 'compose.editResumed' }));
  useEffect(() => {
    const reading = whenRead(edit).subscribe(({ value }) => {
      if (!value?.unsaved) return;
      setUnsaved(value.unsaved);
      showResumed();
    });
    return () => reading.unsubscribe();
  }, [edit, showResumed]);

  /** Only what differs: a colleague may correct the rest meanwhile. */
  const keep = useCallback(
    (value: ContactFormValue) => {
      const changed = Object.entries(value).filter(
        ([field, text]) => !isSameText(text, contact[field as keyof ContactFormValue]),
      );
      edit.write(changed.length > 0 ? { unsaved: Object.fromEntries(changed) } : {});
    },
    [contact, edit],
  );
  const forget = useCallback(() => void edit.write({}), [edit]);
  return { unsaved, keep, forget };
};

interface EditProps extends Pick<Props, 'navigation'> {
  /** As it was when the member began. */
  contact: Contact;
  /** As it was read last. */
  stored: Contact | undefined;
}

const EditContact = ({ contact, stored, navigation }: EditProps) => {
  const { formatMessage } = useIntl();
  const name = useSingleParticpantName(contact);
  const ask = useParallelRequests(useBeginErrand(contact.id, name));
  const [, showUpdated] = useSnackbar(formatMessage({ id: 'engage.contactDetail.updateSuccess' }));
  const [isDirty, setDirty] = useState(false);
  const [isSaving, setSaving] = useState(false);
  const [isSaved, setSaved] = useState(false);

  const { unsaved, keep, forget } = useKeptEdit(contact);
  const dispatch = useAppDispatch();
  useEffect(() => {
    // All fields go out together: those that a colleague corrects meanwhile have to be known by then.
    if (isDirty) dispatch(contactsActions.fetchItem(contact.id, { restart: true }));
  }, [contact.id, dispatch, isDirty]);
  const latest = useRef(stored);
  latest.current = stored;

  useCanDeactivatePage(isDirty && !isSaved, forget);
  const errands = useErrands();
  const spaceId = useAppSelector(spacesSelectors.currentItemId);
  useTellIfEnded(() => {
    if (!isDirty || isSaving || isSaved) return undefined;
    // After a start, only that page reads the contact.
    const page = { name: 'ContactDetail', params: { contactId: contact.id } };
    return errands.begin({ what: 'change', recordId: contact.id, name, spaceId, page });
  });
  // After the drawing that lets the member go.
  useFocusEffect(
    useCallback(() => {
      if (isSaved) leaveScreen(navigation);
    }, [isSaved, navigation]),
  );

  const updateContact = useCallback(
    (value: ContactFormValue) => {
      setSaving(true);
      const updates = withOthersWords(value, contact, latest.current);
      const leave = () => {
        forget();
        showUpdated();
        setSaved(true);
      };
      ask(contactsActions.updateItem, { id: contact.id, updates }, leave, { onEnd: () => setSaving(false) });
    },
    [ask, contact, forget, showUpdated],
  );

  return (
    <ManageContactDetailForm
      contact={contact}
      unsaved={unsaved}
      onChange={keep}
      onSubmit={updateContact}
      loading={isSaving}
      onDirtyChange={setDirty}
    />
  );
};

/** Changes the name, address and number of a contact. */
export const ManageContactDetailPage = onPage(
  deepMemo(({ navigation, route }: Props) => {
    const contactId = route.params?.contactId;
    const { formatMessage } = useIntl();
    const { colors } = useTheme();
    const stored = useSelectorFor(() => contactsSelectors.itemById(contactId), [contactId]);
    // A contact that is gone meanwhile must not take along what is being typed.
    const [shown, setShown] = useState(stored);
    if (stored && stored.id !== shown?.id) setShown(stored);
    const leave = useCallback(() => leaveScreen(navigation), [navigation]);
    if (!contactId) return null;
    return (
      <View style={[styles.page, { backgroundColor: colors.background }]}>
        <PageAppbar
          title={formatMessage({ id: 'engage.contactDetail.manageForm.title' })}
          onBackPress={leave}
        />
        <KeyboardRoom>
          {shown && <EditContact key={shown.id} contact={shown} stored={stored} navigation={navigation} />}
        </KeyboardRoom>
      </View>
    );
  }),
);

const styles = StyleSheet.create({ page: { flex: 1 } });
