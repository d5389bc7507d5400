import { PlainPage } from '../PlainPage';

export const InstagramSharePage = () => <PlainPage title="publish.instagramShare.title" />;
