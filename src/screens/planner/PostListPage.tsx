import { PlainPage } from '../PlainPage';

export const PostListPage = () => <PlainPage title="page.postList" />;
