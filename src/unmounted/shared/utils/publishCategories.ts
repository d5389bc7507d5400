import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { PublishCategory } from '@/shared/records/publishCategory';

export const NEW_CATEGORY: Omit<Required<PublishCategory>, 'id'> = {
  name: '',
  color: CommonConstants.DEFAULT_COLOR,
  timezone: '',
  isActive: true,
  times: [],
};

/** Characters as a member counts them: accents, skin tones and what an emoji is joined from do not add. */
const characterCount = (text: string) => {
  const bare = text
    .replace(/\u200d./gsu, '')
    .replace(/[\u{1f1e6}-\u{1f1ff}]{2}/gu, '_')
    .replace(/\p{M}|[\u{1f3fb}-\u{1f3ff}\u{e0020}-\u{e007f}]/gu, '');
  return [...bare].length;
};

/** The first thing that is wrong with a category; null for a valid one. */
export const categoryFormValidator = ({
  name = '',
  color,
  timezone,
  times,
}: Partial<Omit<PublishCategory, 'id'>>) => {
  if (!name) return { nameRequired: true };
  if (characterCount(name) < 4) return { nameMinLength: true };
  if (characterCount(name) > 32) return { nameMaxLength: true };
  if (!color) return { colorRequired: true };
  if (!timezone) return { tzRequired: true };
  return times?.length ? null : { timesRequired: true };
};
