import { PlainPage } from '../PlainPage';

export const ContactDetailPage = () => <PlainPage title="engage.contactDetail.title" />;
