import { PlainPage } from '../PlainPage';

export const ContactNotesPage = () => <PlainPage title="engage.contactDetail.contactNotes" />;
