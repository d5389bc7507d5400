import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { AppbarCustomTitle } from '@/ui/shared/page/AppbarCustomTitle';
import { PageAppbar } from '@/ui/shared/page/PageAppbar';
import { ContactAppbarSelect, type ContactAppbarSelectProps } from './ContactAppbarSelect';

interface Props extends ContactAppbarSelectProps {
  onBackPress: () => void;
}

/** The header of a customer's page. Where several take part in the conversation, it leads from one to the other. */
export const ContactDetailAppbar = deepMemo(({ onBackPress, ...select }: Props) => {
  const { formatMessage } = useIntl();
  const canChoose = select.participants.length > 1;
  return (
    <PageAppbar
      title={canChoose ? '' : formatMessage({ id: 'engage.contactDetail.title' })}
      onBackPress={onBackPress}
    >
      {canChoose && (
        <AppbarCustomTitle>
          <ContactAppbarSelect {...select} />
        </AppbarCustomTitle>
      )}
    </PageAppbar>
  );
});
