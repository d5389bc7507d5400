import { PlainPage } from '../PlainPage';

export const PostDetailPage = () => <PlainPage title="page.post" />;
