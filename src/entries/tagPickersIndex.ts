export { Tag } from '@/ui/shared/tags/Tag';
export { TagBottomSheet } from '@/ui/shared/tags/TagBottomSheet';
export { TagList } from '@/ui/shared/tags/TagList';
export { TagSelect } from '@/ui/shared/tags/TagSelect';
export { TagSelectList } from '@/ui/shared/tags/TagSelectList';
