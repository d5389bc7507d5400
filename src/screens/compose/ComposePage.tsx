import { PlainPage } from '../PlainPage';

export const ComposePage = () => <PlainPage title="compose.createPost" />;
