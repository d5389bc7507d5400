import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { Contact } from '@/shared/records/contact';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { BorderedView } from '@/ui/shared/BorderedView';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ContactDetailItem } from './ContactDetailItem';

interface Props {
  contact: Pick<Contact, 'name' | 'email' | 'phone'>;
  onOpenContactForm: () => void;
}

export const ContactInfo = deepMemo(({ contact: { name, email, phone }, onOpenContactForm }: Props) => {
  const { formatMessage } = useIntl();
  return (
    <>
      <BlockTitle
        left="user"
        title={formatMessage({ id: 'engage.contactDetail.detailForm.contactDetails' })}
      />
      <BorderedView style={styles.frame}>
        <ContactDetailItem type="name" label={name} onPress={onOpenContactForm} />
        <ContactDetailItem type="email" label={email} onPress={onOpenContactForm} />
        <ContactDetailItem type="phone" label={phone} onPress={onOpenContactForm} />
      </BorderedView>
    </>
  );
});

const styles = StyleSheet.create({ frame: { marginHorizontal: 16, marginBottom: 8, overflow: 'hidden' } });
