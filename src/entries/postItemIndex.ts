export { PostItem } from '@/ui/publish/post/PostItem';
export { PostText } from '@/ui/publish/post/PostText';
export { PostPreview } from '@/ui/publish/post/previews/PostPreview';
