import { PlainPage } from '../PlainPage';

export const TikTokSharePage = () => <PlainPage title="publish.tiktokShare.title" />;
