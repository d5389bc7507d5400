import type { ComposePageValueV1, ComposePreferences } from '@/shared/records/composeValue';
import type { LinkedInExtras } from '@/shared/records/networkOptions';
import type { PostContentOf } from '@/shared/records/publishPost';

export const LINKEDIN_EXTRAS_V1_INITIAL_VALUE: LinkedInExtras = {
  repost: null,
  disableComments: false,
  poll: null,
};

/** What the oldest drafts keep. */
export const LINKEDIN_EXTRAS_INITIAL_VALUE: LinkedInExtras = { targeting: null };

export const getLinkedInExtrasInitialValue = ({
  linkedinDisableComments,
}: ComposePreferences): LinkedInExtras => ({
  ...LINKEDIN_EXTRAS_V1_INITIAL_VALUE,
  disableComments: linkedinDisableComments ?? false,
});

export const getLinkedInExtrasV1OuterToInner = (
  extras: LinkedInExtras | null | undefined,
  preferences: ComposePreferences,
) => {
  const stored = { ...getLinkedInExtrasInitialValue(preferences), ...extras };
  return {
    repost: stored.repost ?? null,
    disableComments: stored.disableComments ?? null,
    poll: stored.poll ?? null,
  };
};

/** A poll stands alone. */
export const getLinkedInExtrasV1InnerToOuter = (
  { repost, disableComments, poll }: LinkedInExtras,
  { medias, link }: { medias?: readonly unknown[]; link?: string | null },
): LinkedInExtras => ({
  repost: repost ?? null,
  disableComments: disableComments ?? null,
  poll: medias?.length || link ? null : (poll ?? null),
});

/** A stored post's options, as the composer keeps them. */
export const extractLinkedInExtras = ({ linkedInOptions }: PostContentOf<unknown>) => ({
  linkedInExtras: linkedInOptions ?? { ...LINKEDIN_EXTRAS_INITIAL_VALUE },
  targetingExtras: { linkedin: linkedInOptions?.targeting ?? null },
});

export const toLinkedInOptions = ({
  linkedInExtras,
  targetingExtras,
}: Partial<ComposePageValueV1>): LinkedInExtras => ({
  ...linkedInExtras,
  targeting: targetingExtras?.linkedin ?? null,
});
