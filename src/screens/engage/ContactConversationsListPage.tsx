import { PlainPage } from '../PlainPage';

export const ContactConversationsListPage = () => <PlainPage title="engage.recentConversations" />;
