import { PlainPage } from '../PlainPage';

export const ConversationDetailResolvePage = () => <PlainPage title="page.conversation" />;
