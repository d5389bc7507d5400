export { PostItem } from '@/ui/publish/post/PostItem';
