import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useFocusEffect } from '@/core/hooks/page';
import { useCanDeactivatePage } from '@/core/hooks/useCanDeactivatePage';
import { useIntl } from '@/i18n/useIntl';
import type { Contact } from '@/shared/records/contact';
import { useSelectorFor } from '@/store/core/hooks';
import { contactsActions } from '@/store/engage/contacts/actions';
import { contactsSelectors } from '@/store/engage/contacts/slice';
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
import { leaveScreen } from '../leaveScreen';
import type { SpaceStackParamList } from '../routes';

type Props = NativeStackScreenProps<SpaceStackParamList, 'ManageContactDetail'>;

const EditContact = ({ contact, navigation }: { contact: Contact } & Pick<Props, 'navigation'>) => {
  const { formatMessage } = useIntl();
  const ask = useParallelRequests(useBeginErrand(contact.id, useSingleParticpantName(contact)));
  const [, showUpdated] = useSnackbar(formatMessage({ id: 'engage.contactDetail.updateSuccess' }));
  const [isDirty, setDirty] = useState(false);
  const [isSaving, setSaving] = useState(false);
  const [isSaved, setSaved] = useState(false);

  useCanDeactivatePage(isDirty && !isSaved);
  // After the drawing that lets the member go.
  useFocusEffect(
    useCallback(() => {
      if (isSaved) leaveScreen(navigation);
    }, [isSaved, navigation]),
  );

  const updateContact = useCallback(
    (updates: ContactFormValue) => {
      setSaving(true);
      const leave = () => {
        showUpdated();
        setSaved(true);
      };
      ask(contactsActions.updateItem, { id: contact.id, updates }, leave, { onEnd: () => setSaving(false) });
    },
    [ask, contact.id, showUpdated],
  );

  return (
    <ManageContactDetailForm
      contact={contact}
      onSubmit={updateContact}
      loading={isSaving}
      onDirtyChange={setDirty}
    />
  );
};

/** Changes the name, address and number of a contact. */
export const ManageContactDetailPage = deepMemo(({ navigation, route }: Props) => {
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
        {shown && <EditContact key={shown.id} contact={shown} navigation={navigation} />}
      </KeyboardRoom>
    </View>
  );
});

const styles = StyleSheet.create({ page: { flex: 1 } });
