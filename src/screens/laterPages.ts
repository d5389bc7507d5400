// Everything that no member sees first, in one file of the browser's build: what several such files share
// would be loaded before the first page.
export { ComposePage } from './compose/ComposePage';
export { ContactConversationsListPage } from './engage/ContactConversationsListPage';
export { ContactDetailPage } from './engage/ContactDetailPage';
export { ContactNotesPage } from './engage/ContactNotesPage';
export { ConversationDetailResolvePage } from './engage/ConversationDetailResolvePage';
export { ManageContactDetailPage } from './engage/ManageContactDetailPage';
export { InstagramSharePage } from './planner/InstagramSharePage';
export { PlannerTabPage } from './planner/PlannerTabPage';
export { PostDetailPage } from './planner/PostDetailPage';
export { PostListPage } from './planner/PostListPage';
export { TikTokSharePage } from './planner/TikTokSharePage';
export { GalleryPage } from './space/gallery/GalleryPage';
export { NoSpaceFoundPage } from './space/NoSpaceFoundPage';
