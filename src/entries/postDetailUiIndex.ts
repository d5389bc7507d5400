export { PostDetail } from '@/ui/publish/detail/PostDetail';
export { PostDetailAppbar } from '@/ui/publish/detail/PostDetailAppbar';
export { ExternalShareInfo } from '@/ui/publish/share/ExternalShareInfo';
