import { PlainPage } from '../PlainPage';

export const ManageContactDetailPage = () => <PlainPage title="engage.contactDetail.manageForm.title" />;
