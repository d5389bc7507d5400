import { useAppSelector } from '@/store/core/hooks';
import { spacesSelectors } from '@/store/workspace/spaces/slice';

/** The space that the member works in, once there is one. */
export const useActiveSpace = () => useAppSelector(spacesSelectors.currentItem);
