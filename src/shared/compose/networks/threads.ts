import type { ComposePageValueV1 } from '@/shared/records/composeValue';
import type { ThreadsExtras } from '@/shared/records/networkOptions';
import type { PostContentOf } from '@/shared/records/publishPost';

/** What the oldest drafts keep. */
export const THREADS_EXTRAS_INITIAL_VALUE: ThreadsExtras = { location: null };

/** A stored post's options, as the composer keeps them. */
export const extractThreadsExtras = ({ threadsOptions }: PostContentOf<unknown>) => ({
  locationExtras: { threads: threadsOptions?.location ?? null },
});

export const toThreadsOptions = ({ locationExtras }: Partial<ComposePageValueV1>): ThreadsExtras => ({
  location: locationExtras?.threads ?? null,
});
