/*
 * Gives story items their common layout, the name of who acted, a parsed time, an accent colour
 * and a descriptive sentence. The two hooks both start from the story type: one turns it into a
 * theme role through a partial table, the other hands it to a single message as a parameter.
 */
import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { Actor, StoryType } from '@/shared/records/story';
import { dayjs } from '@/shared/utils/dayjs';
import type { ThemeColorRole } from '../theme/theme';
import { useTheme } from '../theme/useTheme';

/** The look that all story items share. */
export const EntityStoryStyles = StyleSheet.create({
  row: { flexDirection: 'row', flexGrow: 1, flexShrink: 1, gap: 8 },
  content: { flex: 1, gap: 4 },
  line: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
  medium: { fontWeight: '500' },
});

/** What nobody in particular did is credited to the service. */
export const getActorName = (actor: Pick<Actor, 'name'> | null | undefined) =>
  actor?.name || CommonConstants.TALLOWMERE_STORY_ACTOR;

export const getStoryCreatedAt = (createdAt: string | undefined) => dayjs(createdAt);

/**
 * Types without an entry, `postRecalled` among them, take `onSurface` in `useStoryTypeColor`.
 */
const COLOR_ROLES: Partial<Record<StoryType, ThemeColorRole>> = {
  postApproved: 'warnSecondary',
  postAprWorkStepApproved: 'warnSecondary',
  postRejected: 'error',
  postFailed: 'error',
  postBoostFailed: 'error',
  postPublished: 'success',
  postBoosted: 'success',
};

export const useStoryTypeColor = (type: StoryType) => {
  const { colors } = useTheme();
  return colors[COLOR_ROLES[type] ?? 'onSurface'];
};

export const useStoryTypeDescription = (type: StoryType, meta?: string) => {
  const intl = useIntl();
  // The sentence of a recalled post stands under another name.
  const branch: string = type === 'postRecalled' ? 'publishPostRecalled' : type;
  // The message id stays the same for each type, so the `type` parameter selects the sentence:
  // `postFailed` goes in unchanged, `postRecalled` as `publishPostRecalled`.
  return intl.formatMessage({ id: 'entityStories.types' }, { type: branch, meta });
};
