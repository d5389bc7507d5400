import type { SocialProfile } from '@/shared/records/profile';
import { activeComposeV2Content, writeComposeV2ActiveContent } from './contents';
import { type ComposeV2FormValue, findChannel, inheritingIds } from './value';

export const COMPOSE_V2_WICK_AI_BLOCKERS = ['readOnly', 'profileReadOnly'] as const;

type Blocker = (typeof COMPOSE_V2_WICK_AI_BLOCKERS)[number] | null;

/** Which content the writer changes, and what keeps it from that. */
export type ComposeV2WickAiTarget =
  | { kind: 'global'; inheritingProfileCount: number; blocker: Blocker }
  | { kind: 'customized' | 'inheriting'; profileId: string; profileName: string; blocker: Blocker };

interface WickAiContext {
  /** None: the content for all. */
  activeProfileId?: string | null;
  documentEditable: boolean;
  profiles: readonly Pick<SocialProfile, 'id' | 'name'>[];
  editableProfileIds: readonly string[];
}

export const getComposeV2WickAiTarget = (
  value: ComposeV2FormValue,
  { activeProfileId: profileId, documentEditable, editableProfileIds, profiles }: WickAiContext,
): ComposeV2WickAiTarget => {
  const blocker = documentEditable ? null : 'readOnly';
  if (!profileId) return { kind: 'global', inheritingProfileCount: inheritingIds(value).length, blocker };
  return {
    kind: findChannel(value, profileId)?.content ? 'customized' : 'inheriting',
    profileId,
    profileName: profiles.find(({ id }) => id === profileId)?.name ?? '',
    blocker: blocker ?? (editableProfileIds.includes(profileId) ? null : 'profileReadOnly'),
  };
};

/** A channel that took the content for all has its own from then on. */
export const writeComposeV2WickAiText = (
  value: ComposeV2FormValue,
  profileId: string | null | undefined,
  text: string,
  network?: string | null,
): ComposeV2FormValue =>
  writeComposeV2ActiveContent(value, profileId, {
    ...activeComposeV2Content(value, profileId, network),
    text,
  });
