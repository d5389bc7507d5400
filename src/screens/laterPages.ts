// Everything that no member sees first, in one file of the browser's build: what several such files share
// would be loaded before the first page.
export { isUnsentDraft } from '@/shared/compose/storedDrafts';
export { ComposePage } from './compose/ComposePage';
export { isAllOut } from './compose/sending/createPosts';
export { isEditSaved } from './compose/sending/isEditSaved';
export { ContactConversationsListPage } from './engage/ContactConversationsListPage';
export { ContactDetailPage } from './engage/ContactDetailPage';
export { ContactNotesPage } from './engage/ContactNotesPage';
export { ConversationDetailResolvePage } from './engage/ConversationDetailResolvePage';
export { ManageContactDetailPage } from './engage/ManageContactDetailPage';
export { PlannerTabPage } from './planner/PlannerTabPage';
export { PostListPage } from './planner/PostListPage';
export { PostDetailPage } from './planner/post/PostDetailPage';
export { InstagramSharePage } from './planner/share/InstagramSharePage';
export { TikTokSharePage } from './planner/share/TikTokSharePage';
export { GalleryPage } from './space/gallery/GalleryPage';
export { SpaceAwaitedPage } from './space/SpaceAwaitedPage';
