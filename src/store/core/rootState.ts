/**
 * The state of the store. Each mounted slice adds its own field, in its own folder, so that everything below
 * the root can be typed without importing it:
 *
 *     declare module '@/store/core/rootState' {
 *       interface RootState {
 *         tags: TagsState;
 *       }
 *     }
 */
// biome-ignore lint/suspicious/noEmptyInterface: the slices fill it
export interface RootState {}
