export { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';
