export { PostItem } from '@/ui/publish/post/PostItem';
export { PostPreview } from '@/ui/publish/post/previews/PostPreview';
