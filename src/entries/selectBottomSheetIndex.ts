export { SelectBottomSheet } from '@/ui/shared/SelectBottomSheet';
